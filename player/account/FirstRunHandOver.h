#pragma once
#include "player/record/UserService.h"

namespace torvane {

// Takes the team of the first run to the backend, where this device may have an older one that nobody may lose.
class FirstRunHandOver {
public:
    enum class Outcome {
        // The team is kept there from now on, and the game goes on with it.
        Saved,
        // The device has an older team. The new one is dropped; a restart loads the old one.
        HasOlderTeam,
        // Nothing has changed: the player may try again.
        NoAnswer
    };
    // Another try goes on where the last one has ended. Whoever asks during one gets its answer.
    Task<Outcome> Run();
    // Only goes back to the team that this device has had. False when there is none; none without an answer.
    Task<std::optional<bool>> ReturnToOlderTeam();

private:
    Task<Outcome> HandOver();
    Task<bool> HasOlderTeam() const;
    void GoOnline() const;

    UserService& m_player = System<UserService>();
    // The record of which the backend has said that it may be saved.
    std::optional<int> m_newTeam;
    bool m_isRunning = false;
    Outcome m_outcome = Outcome::NoAnswer;
};

} // namespace torvane
