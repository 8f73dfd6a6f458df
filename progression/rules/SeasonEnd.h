#pragma once
#include "player/PlayerEvents.h"
#include "player/record/UserService.h"

namespace torvane {

// Settles the season that has ended when the player comes home: he gets its booster. When its draw fails, the season
// waits for his next arrival.
class SeasonEnd : public Tracked {
public:
    SeasonEnd();

private:
    void Hear(const OnPlayerArrived& news);
    bool Settle();

    UserService& m_player = System<UserService>();
};

} // namespace torvane
