#pragma once
#include "player/races/RaceMemory.h"
#include "player/record/UserService.h"
#include "progression/rules/QuestMemory.h"

namespace torvane {

// What the wins of a day lead to: a card for a run of them, and places in two series of rewards.
class DailyWins {
public:
    // How long the week's series is.
    Task<> Load();
    // No run goes on over night.
    void EndStreak() { m_player.Part<RaceMemory>().RankedWinStreak = 0; }
    // Both series go on to the next day's place. The player's document has the places for the backend: here nothing is
    // given for them.
    void BeginDay();

private:
    UserService& m_player = System<UserService>();
    // None when it can't be had.
    std::optional<int32_t> m_length;
};

} // namespace torvane
