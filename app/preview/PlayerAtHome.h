#pragma once
#include "app/preview/Phone.h"
#include "player/record/UserService.h"

namespace torvane {

// A player at home in the whole program, for tests, benchmarks and pictures. He has passed all lessons, and the program
// can end at any moment and begin anew.
class PlayerAtHome : public Phone {
public:
    struct Options {
        // With what the lessons have left him, instead of some of everything.
        bool isBeginner = false;
        // Levels and leagues that he reaches, as soon as he is at home. Otherwise they wait for another time.
        bool celebrates = true;
        Vector2 size{1126, 2436};
        std::string language = "en";
    };
    PlayerAtHome() : PlayerAtHome(Options{}) {}
    explicit PlayerAtHome(const Options& options);

    static UserService& Player() { return System<UserService>(); }

    // From wherever he is, until everything stands there.
    void ComeHome();
    // The same when he is on his way already.
    void AwaitHome();
    // Nothing is saved on the way out, unless he leaves properly. He may stay away for some time.
    void BeginAnew(bool isProper = false, std::chrono::hours away = {});
    // The program has gone on meanwhile, as phones let it, and restarts by itself.
    void ComeBack(std::chrono::hours away = {});

private:
    Options m_options;
};

} // namespace torvane
