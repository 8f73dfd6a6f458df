#pragma once
#include "backend/client/records/RaceReport.h"
#include "engine/scene/Task.h"
#include "player/races/RaceMemory.h"
#include "player/record/UserService.h"

#include <optional>

namespace torvane {

// What a ranked race has brought besides money.
struct RankedResult {
    // Below 0 when they were lost.
    int cups = 0;
    int xp = 0;
    // It is a good moment to ask how he likes the game.
    bool asksForRating = false;
};

// Has the backend decide about ranked races. A race stays open in the player's record until its result is known, and is
// asked about again and again, also after a restart. One can be open at a time.
class RankedResults : public WorldSystem {
public:
    // Goes into this frame's save. None while nobody answers, and when the backend refuses: only a lost duel costs what
    // was staked then.
    Task<std::optional<RankedResult>> Settle(OpenRaceStruct race);
    // Before another ranked race begins. False while the last one's result can't be had.
    Task<bool> Finish();

    void EndFrame() override;

private:
    // The document has it alone.
    std::optional<OpenRaceStruct>& Open() const { return m_player.Part<RaceMemory>().OpenRace; }
    Task<> Ask(bool showsLoader);
    void WaitForNextTry();

    UserService& m_player = System<UserService>();
    std::optional<RankedResult> m_latest;
    bool m_isAsking = false;
    int m_failures = 0;
    double m_nextTry = 0;
};

} // namespace torvane
