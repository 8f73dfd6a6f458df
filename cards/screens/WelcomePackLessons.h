#pragma once
#include "player/record/UserService.h"

namespace torvane {

// The tutorial tells something about each card of the first pack, and leads on once all of them have been seen. With
// later packs none of this does anything.
class WelcomePackLessons {
public:
    bool AreOver() const { return State() > TutorialState::CLOSE_WELCOME_PACK; }
    void NoteTorn() const;
    void NoteFlip();
    // He has had the time to read about the card before.
    bool MayFlip() const;
    void NoteAllShown() const;
    void Close() const;

private:
    TutorialState State() const { return m_player.User.TutoState; }

    UserService& m_player = System<UserService>();
    double m_lastFlip = 0;
};

} // namespace torvane
