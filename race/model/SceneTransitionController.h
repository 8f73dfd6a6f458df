#pragma once
#include "backend/client/records/PublicData.h"
#include "cards/items/EndOfGameReward.h"
#include "engine/scene/System.h"
#include "player/record/User.h"

#include <array>
#include <optional>

namespace torvane {

enum class RaceMode { RankedSprint = 0, RankedEndurance = 1, DailyNormal = 2, DailyFeatured = 3, RacingEvent = 4 };

// What the headquarters and a race leave for each other: their scenes never exist at the same time. One lives as long
// as the game.
struct SceneTransitionController {
    // The circuit that is being raced on, and the one that was chosen for the next race.
    int RaceID = 0;
    int CircuitID = 0;
    RaceMode LastRaceMode = RaceMode::RankedSprint;
    // The category of cars that the race is for, and the highest one in which the player has a car.
    int GRCategorySelected = 0;
    int LastGRCategoryAvailable = 0;
    // The player was shown cups for it.
    bool DoesRaceGivesCup = true;
    // All teams race with it; 0 where each has its own.
    int ForcedCar = 0;
    // The last place that wins the daily race; 0 where places don't count.
    int DailyWinPosition = 1;
    Currency RaceEntryFee;
    // What the rival's profile shows; a guest has none.
    std::optional<PublicData> OpponentDatas;

    // Places of the player's two cars, 0 for none.
    std::array<int, 2> FinalPositions{};
    // Of the player when the race began; the race's gains are added to them.
    int PlayerLevel = 0;
    int PlayerXP = 0;
    int PlayerCurrency = 0;
    int PlayerLeaguePoints = 0;
    std::vector<int32_t> PlayerLpPerCategory;
    // What the headquarters open once.
    bool JustWonRace = false;
    bool JustFinishDailyRace = false;
    bool JustFinishedRacingEvent = false;
    bool JustFinishedRacing = false;

    // Against a rival, for league points.
    bool IsRankedRace() const {
        return LastRaceMode == RaceMode::RankedSprint || LastRaceMode == RaceMode::RankedEndurance;
    }
    bool IsDailyRace() const {
        return LastRaceMode == RaceMode::DailyNormal || LastRaceMode == RaceMode::DailyFeatured;
    }
    // `place` counts from 1; 0 for none.
    bool IsObjective(int place) const { return IsDailyRace() && place > 0 && place <= DailyWinPosition; }

    // When he leaves for a race: he has paid for it, and no points are at stake yet.
    void StorePlayerInfo(const User& user) {
        PlayerLevel = user.Level;
        PlayerXP = user.XP;
        PlayerCurrency = user.GetCurrency(Currency::Type::Cash);
        PlayerLeaguePoints = user.LeaguePoints();
        PlayerLpPerCategory = user.LpPerCategory;
    }

    void StoreNewReward(EndOfGameReward reward) { m_storedReward = std::move(reward); }
    // Gives it once.
    std::optional<EndOfGameReward> GetStoredReward() { return std::exchange(m_storedReward, std::nullopt); }

private:
    std::optional<EndOfGameReward> m_storedReward;
};

} // namespace torvane
