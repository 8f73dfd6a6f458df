#pragma once
#include "backend/client/records/PublicData.h"
#include "cards/items/EndOfGameReward.h"
#include "engine/scene/System.h"
#include "player/record/User.h"
#include "race/model/RaceTicket.h"

#include <array>
#include <optional>

namespace torvane {

// What the headquarters and a race leave for each other: their scenes never exist at the same time. One lives as long
// as the game.
struct SceneTransitionController {
    // The circuit that is being raced on, and the one that was chosen for the next race.
    int RaceID = 0;
    int CircuitID = 0;
    // The race that the player has entered last.
    RaceTicket ticket{.givesCups = true};
    // The highest category in which he has a car.
    int LastGRCategoryAvailable = 0;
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

    bool IsRankedRace() const { return ticket.IsRanked(); }
    bool IsDailyRace() const { return ticket.IsDaily(); }
    // `place` counts from 1; 0 for none.
    bool IsObjective(int place) const { return IsDailyRace() && place > 0 && place <= ticket.WinningPlace(); }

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

// The one that is being driven. None in all other races.
inline const ChallengeRaceStruct* GetCurentDailyRace() {
    const auto& challenge = System<SceneTransitionController>().ticket.challenge;
    return challenge ? &*challenge : nullptr;
}

} // namespace torvane
