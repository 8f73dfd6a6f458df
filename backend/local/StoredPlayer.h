/*
 * Describes a player's document as far as the backend works with it. Functions load it whole,
 * change members and store it whole again, so whatever isn't a field here has to travel along in
 * unknownMembers. Defaults stand for a player without a record.
 */
#pragma once
#include "backend/client/records/RaceReport.h"
#include "backend/client/records/SeasonInfo.h"
#include "backend/client/records/TradeStore.h"
#include "core/time/DayList.h"
#include "engine/base/JsonValue.h"
#include "engine/base/Members.h"

#include <map>
#include <optional>

namespace torvane {

// What the backend itself reads and changes of a player's document. All else is the game's and stays as it is.
struct StoredPlayer {
    // Empty without a record; the standings then leave the player out.
    std::string PlayerId;
    std::string Name;
    std::map<std::string, int32_t> Currencies;
    int32_t League = 0;
    int32_t Division = 0;
    int32_t Level = 0;
    int32_t Xp = 0;
    std::string TutorialProgression;
    std::vector<std::string> ReachedMilestones;
    std::string PictureUploadID;
    int32_t TotalRaceCompeted = 0;
    int32_t TodayRaceCompeted = 0;
    int32_t YesterdayRaceCompeted = 0;
    int32_t TotalRaceWon = 0;
    double TotalMetersTraveled = 0;
    bool HasCollectedCalendarReward = false;
    std::string CountryCode;
    bool BlockFriendRequest = false;
    std::vector<int64_t> BlockList;
    std::vector<int32_t> BuildingLevels;
    int32_t TotalRacePoints = 0;
    bool HasPurchasedRacePass = false;
    // Chooses between the two lists of daily video gifts in the shop.
    bool HasPurchasedVipSubscription = false;
    bool HasFreeCapacityReset = false;
    std::string SelectedFlag;
    // Cars that are his. Those he still collects are only in his inventory.
    std::vector<int32_t> PurchasedCars;
    // Ids made of car and livery number, as 101602 for the second one of car 1016.
    std::vector<int32_t> OwnedLiveries;
    std::vector<int32_t> UsedLiveries;
    // Optional members keep "not set" apart from 0.
    std::optional<int32_t> LastRacepassPurchaseSeason;
    // The shop and the standings go by these points, not by League and Division above.
    int32_t LeaguePoints = 0;
    std::vector<int32_t> LiveryColors;
    int64_t BmbUserId = 0;
    std::vector<int32_t> LpPerCategory;
    int32_t RankedWinStreak = 0;
    std::optional<int32_t> CardDraftRarityIndex;
    int32_t InRaceLeaguePoints = 0;
    int32_t PrevLeaguePoints = 0;
    std::optional<int32_t> WinStreak;
    std::optional<int32_t> OpenCardDraft;
    std::optional<int32_t> TotalRankedRaces;
    bool DailyReset = false;
    bool NewSeason = false;
    SeasonInfoStruct PrevSeasonInfo;
    int32_t Season = 0;
    // The type needs its namespace, because the member has the same name.
    torvane::TradeStore TradeStore;
    std::vector<std::string> PreviousOpponents;
    int32_t LentCarForm = 0;
    // Days whose offers the player's record already has; the shop announces them as new until
    // then.
    DayList ShopDays;
    std::optional<OpenRaceStruct> OpenRace;
    DayList GiftDays;
    DayList TradeDays;
    // A new field must be added here too, or the JSON conversion doesn't know it.
    MEMBERS(PlayerId, Name, Currencies, League, Division, Level, Xp, TutorialProgression, ReachedMilestones,
            PictureUploadID, TotalRaceCompeted, TodayRaceCompeted, YesterdayRaceCompeted, TotalRaceWon,
            TotalMetersTraveled, HasCollectedCalendarReward, CountryCode, BlockFriendRequest, BlockList, BuildingLevels,
            TotalRacePoints, HasPurchasedRacePass, HasPurchasedVipSubscription, HasFreeCapacityReset, SelectedFlag,
            PurchasedCars, OwnedLiveries, UsedLiveries, LastRacepassPurchaseSeason, LeaguePoints, LiveryColors,
            BmbUserId, LpPerCategory, RankedWinStreak, CardDraftRarityIndex, InRaceLeaguePoints, PrevLeaguePoints,
            WinStreak, OpenCardDraft, TotalRankedRaces, DailyReset, NewSeason, PrevSeasonInfo, Season, TradeStore,
            PreviousOpponents, LentCarForm, ShopDays, OpenRace, GiftDays, TradeDays)

    JsonValue::Object unknownMembers;
};

} // namespace torvane
