/*
 * Holds the player's record and the smaller records nested in it, from daily races and quests to
 * the last season and the day's offers. They are plain data: nothing here checks a value or keeps
 * related fields in step, so code that changes one must see to the others. Numbers, flags and
 * enums all have initializers, so a new record has no undefined ones. Each type lists its fields
 * in MEMBERS, by which the conversion from and to JSON goes.
 */
#pragma once
#include "backend/client/records/RaceReport.h"
#include "backend/client/records/TimedEvents.h"
#include "backend/client/records/TradeStore.h"
#include "backend/client/records/WheelSpin.h"
#include "core/time/DayList.h"
#include "engine/base/DateTime.h"
#include "engine/base/JsonValue.h"
#include "engine/base/Members.h"

#include <cstdint>
#include <map>
#include <optional>
#include <string>
#include <vector>

namespace torvane {

// A fresh one is an Item with an empty ID and an Amount of 0, so look at those two, and not at
// RewardType, to see whether there is a reward.
struct RewardStruct {
    enum class Kind { Item = 0, Currency = 1, Booster = 2 };
    Kind RewardType = Kind::Item;
    std::string ID;
    int32_t Amount = 0;
    MEMBERS(RewardType, ID, Amount)
};

// One generated daily race.
struct DailyRaceData {
    // The numbers are written out, so a new kind with a number of its own leaves the existing ones
    // as they are. This Kind is nested, as is that of RewardStruct, so the two don't clash.
    enum class Kind { Track = 0, Car = 1, Category = 2 };
    enum class Status { Waiting = 0, Rewarding = 1, Collected = 2 };
    int32_t ID = 0;
    Kind RaceType = Kind::Track;
    std::string Name;
    int32_t Duration = 0;
    DateTime endTime;
    int32_t League = 0;
    int32_t Car = 0;
    int32_t Track = 0;
    int32_t Weather = 0;
    RewardStruct Reward;
    bool VIP = false;
    Status DRStatus = Status::Waiting;
    MEMBERS(ID, RaceType, Name, Duration, endTime, League, Car, Track, Weather, Reward, VIP, DRStatus)
};

enum class ChallengeReward { CURRENCY = 0, BOOSTER = 1, CARD = 2 };
enum class ChallengeWinCon { BEAT_OPP = 0, PLACE_1 = 1, PLACE_2 = 2 };

// The test-drive challenge.
struct ChallengeRaceStruct {
    std::string ID;
    int32_t league = 0;
    int32_t circuitID = 0;
    // -1 for none.
    int32_t categoryRestriction = -1;
    // Starts at -1 like the category, so a car numbered 0 isn't mistaken for a missing
    // restriction.
    int32_t carRestriction = -1;
    int32_t entryFee = 0;
    ChallengeReward rewardType = ChallengeReward::CURRENCY;
    std::string rewardId;
    int32_t rewardAmount = 0;
    // The VIP reward has a kind, id and amount of its own. Changing the ordinary reward leaves it
    // as it was.
    ChallengeReward vipRewardType = ChallengeReward::CURRENCY;
    std::string vipRewardId;
    int32_t vipRewardAmount = 0;
    ChallengeWinCon winCon = ChallengeWinCon::BEAT_OPP;
    int32_t winDetail = 0;
    bool completed = false;
    // Kept apart from completed, so that a finished challenge can still have its reward waiting.
    bool collected = false;
    bool isFeatured = false;
    bool testDrive = false;
    MEMBERS(ID, league, circuitID, categoryRestriction, carRestriction, entryFee, rewardType, rewardId, rewardAmount,
            vipRewardType, vipRewardId, vipRewardAmount, winCon, winDetail, completed, collected, isFeatured, testDrive)
};

// Neither the goal nor the reward of the quest is here; QuestId is the way to find them.
struct QuestSaveData {
    std::string QuestId;
    int32_t Progress = 0;
    bool RewardClaimed = false;
    bool IsDaily = false;
    MEMBERS(QuestId, Progress, RewardClaimed, IsDaily)
};

// The player's races in one racing event.
struct PlayerProgressionInfoStruct {
    std::string eventID;
    // This list and the three after it are separate, and nothing keeps them equally long. Check
    // each size before using one index for all of them.
    std::vector<int32_t> positionsFirstCar;
    std::vector<int32_t> positionsSecondCar;
    std::vector<int32_t> racePoints;
    std::vector<double> raceTimes;
    bool collectedReward = false;
    // Of the league in which he is ranked there.
    std::optional<int32_t> leaguePoints;
    MEMBERS(eventID, positionsFirstCar, positionsSecondCar, racePoints, raceTimes, collectedReward, leaguePoints)
};

// How a finished season ended.
struct SeasonInfoStruct {
    int32_t SeasonId = 0;
    int32_t LeaguePoints = 0;
    int32_t RacePoints = 0;
    int32_t Rank = 0;
    std::string Booster;
    int32_t PointsToStep = 0;
    MEMBERS(SeasonId, LeaguePoints, RacePoints, Rank, Booster, PointsToStep)
};

// League and season are fields of their own here. Setting League or Season of the Player doesn't
// change them.
struct CalendarInfos {
    int32_t CurrentDay = 0;
    int32_t CurrentWeek = 0;
    int32_t League = 0;
    int32_t season = 0;
    MEMBERS(CurrentDay, CurrentWeek, League, season)
};

// One of the day's offers.
struct ShopItemStruct {
    std::string ItemId;
    std::string Currency;
    int32_t Cost = 0;
    // A list beside the single Cost. The type doesn't tie its length to Amount, so check the size
    // before taking a price by index.
    std::vector<int32_t> UnitPrices;
    int32_t CardId = 0;
    int32_t Amount = 0;
    int32_t Offer = 0;
    std::string SpriteId;
    std::string Name;
    std::string BoosterId;
    MEMBERS(ItemId, Currency, Cost, UnitPrices, CardId, Amount, Offer, SpriteId, Name, BoosterId)
};

// The player's record as the backend keeps it. Times are Unix milliseconds. What a newer version has added survives a
// save.
struct Player {
    std::string PlayerId;
    std::string Name;
    // By the currency's code. Read with find: operator[] adds an entry of 0 for an unknown code,
    // and that would then be saved with the record.
    std::map<std::string, int32_t> Currencies;
    int32_t League = 0;
    int32_t Division = 0;
    int32_t Level = 0;
    int32_t Xp = 0;
    int32_t TipIndex = 0;
    std::string Stats;
    std::string Logo;
    std::string TeamId;
    std::string TutorialProgression;
    DateTime LastToken;
    std::vector<DailyRaceData> PlayerDailyRaces;
    bool DailyTradeAvailable = false;
    int32_t DailyRaceIndex = 0;
    std::string LanguageCode;
    // No value differs from a car numbered 0. Test for a value first, as reading an empty optional
    // with * is undefined.
    std::optional<int32_t> TestDriveCar;
    std::optional<int32_t> NextTestDriveCar;
    // Not optional, so it is there even before a challenge has been generated; an untouched one
    // has an empty ID.
    ChallengeRaceStruct TestDriveChallenge;
    std::vector<std::string> ReachedMilestones;
    // Milliseconds since 1970 don't fit an int32_t, which ends at 2147483647, less than 25 days'
    // worth. A double holds whole numbers exactly up to 2 to the power of 53. A start value of 0
    // is a moment in 1970, so any date of today lies far after it.
    double LastMilestoneDate = 0;
    double LastDailyIncomeCollect = 0;
    double LastSoftCapReset = 0;
    double LastXPCapReset = 0;
    int32_t SoftEarnedToday = 0;
    int32_t XpEarnedToday = 0;
    std::string PictureUploadID;
    int32_t DailyWinsProgress = 0;
    int32_t DailyRewardsProgress = 0;
    int32_t WeeklyRewardsProgress = 0;
    std::vector<int32_t> BoughtOffers;
    double ShopDate = 0;
    int32_t AdStreakStage = 0;
    double LastAdStreak = 0;
    int32_t FastTrackCount = 0;
    int32_t TotalRaceCompeted = 0;
    int32_t TodayRaceCompeted = 0;
    int32_t YesterdayRaceCompeted = 0;
    int32_t TotalRaceWon = 0;
    double TotalMetersTraveled = 0;
    double LastFreeChallenge = 0;
    // Optional, unlike the other dates of type double around it, so a career that hasn't started
    // needs no special number.
    std::optional<double> StartCareerDate;
    bool HasPurchasedStarterPack = false;
    bool HasPurchasedLeaguePack = false;
    bool HasCollectedWelcomePack = false;
    bool HasCollectedCalendarReward = false;
    int32_t IapCount = 0;
    std::string CountryCode;
    bool BlockFriendRequest = false;
    bool HasCollectedSignInRewards = false;
    double DailyVideoOfferDate = 0;
    std::vector<int32_t> PayToPlayCars;
    std::vector<int32_t> CarsInReserve;
    // The ids are 64-bit numbers while PlayerId is text, so one has to be converted before the two
    // can be compared.
    std::vector<int64_t> BlockList;
    std::map<int32_t, int32_t> RacesPerCar;
    std::vector<int32_t> BuildingLevels;
    // By a text key, whereas BuildingLevels goes by position. The two can't share an index.
    std::map<std::string, std::vector<int32_t>> BuildingSlots;
    std::vector<QuestSaveData> QuestsProgress;
    int32_t QuestPoints = 0;
    int32_t QuestPointsRewardProgress = 0;
    bool HasCollectedQuestWeeklyBooster = false;
    std::string LastClaimedStoryQuestId;
    int32_t TotalRacePoints = 0;
    bool HasPurchasedRacePass = false;
    bool HasPurchasedVipSubscription = false;
    bool HasFreeCapacityReset = false;
    std::string SelectedFlag;
    std::vector<int32_t> PurchasedCars;
    std::vector<int32_t> OwnedLiveries;
    std::vector<int32_t> UsedLiveries;
    int32_t LastCarUsed = 0;
    // Has room for one event. When another begins, replace the whole struct: changing just eventID
    // would leave the old positions, points and collectedReward in place.
    PlayerProgressionInfoStruct WeeklyEventProgress;
    std::vector<int32_t> DailyRacesIndexes;
    int32_t FeaturedDailyRacesIndex = 0;
    std::vector<int32_t> JokersPerCarCategory;
    int32_t InterstitialTryCount = 0;
    // Not to be confused with RankedWinStreak or the optional WinStreak. They are three separate
    // fields, and setting one doesn't touch the others.
    int32_t WinstreakCount = 0;
    std::optional<int32_t> LastRacepassPurchaseSeason;
    std::string VipVariant;
    int32_t LeaguePoints = 0;
    bool ai = false;
    int32_t LiveryId = 0;
    std::vector<int32_t> LiveryColors;
    int64_t BmbUserId = 0;
    std::vector<int32_t> LpPerCategory;
    int32_t RankedWinStreak = 0;
    std::optional<int32_t> CardDraftRarityIndex;
    int32_t InRaceLeaguePoints = 0;
    int32_t PrevLeaguePoints = 0;
    std::optional<int32_t> WinStreak;
    std::optional<int32_t> OpenCardDraft;
    // Of the open draft: the cards that lie before the player, and how often he has drawn.
    std::vector<int32_t> CardDraftCards;
    // Means something only while OpenCardDraft has a value. A 0 can't tell a draft without draws
    // from no draft at all.
    int32_t CardDraftDraws = 0;
    std::optional<int32_t> TotalRankedRaces;
    int32_t ActiveDayCount = 0;
    bool DailyReset = false;
    int32_t TotalFriendlyRace = 0;
    bool NewSeason = false;
    // Has its own LeaguePoints, apart from LeaguePoints and PrevLeaguePoints of the record. Before
    // a season has ended it holds zeros and an empty Booster.
    SeasonInfoStruct PrevSeasonInfo;
    int32_t Season = 0;
    // The member has the name of its type and hides it within Player, so the type is qualified.
    // CalendarInfos and TradeStore need the same.
    torvane::TimedEvents TimedEvents;
    torvane::CalendarInfos CalendarInfos;
    int32_t DailyTestDriveRacesCount = 0;
    std::vector<int32_t> DailyLiveriesOffer;
    std::vector<std::string> SlotToEquip;
    std::vector<int32_t> BetterCards;
    std::vector<int32_t> CardsToUpgrade;
    torvane::TradeStore TradeStore;
    std::string gsPlayerId;
    std::vector<ShopItemStruct> DailyOffersData;
    double ShopWeekDate = 0;
    int32_t ShopWeekIndex = 0;
    int32_t ShopWeekLeague = 0;
    std::vector<std::string> PreviousOpponents;
    // A text, unlike the dates kept as double, so it has to be parsed before it can be compared
    // with them.
    std::string LastQuestResetDate;
    std::string TestDriveGenerationDate;
    std::vector<std::string> iapBuyList;
    // The days whose offers the player has had.
    DayList ShopDays;
    // Of purchases in the store: what they bring is in this record, but the store may not know it yet.
    std::vector<std::string> GrantedPurchases;
    int32_t PaidWheelSpins = 0;
    bool HasMigratedCurrencies = false;
    // Nothing here keeps the sum of these counts equal to TotalRaceCompeted. Code that counts a
    // race has to update both.
    std::map<int32_t, int32_t> TotalRaceCompetedDetail;
    // Starts with the value 0 and not empty, as does LastVIPCreditsPack, unlike the other
    // optionals here. On a new record has_value() is therefore true for both.
    std::optional<int32_t> SponsorUsedToday = 0;
    std::optional<double> LastVIPCreditsPack = 0;
    std::optional<OpenRaceStruct> OpenRace;
    // The days that have brought a test drive.
    DayList TestDriveDays;
    // Those for which merchandise has paid, and those with new quests.
    DayList DailyIncomeDays;
    DayList QuestDays;
    // On which a friend has given him a blueprint.
    DayList TradeDays;
    // Those whose sale an earlier version has paid, and each sale that has been paid since.
    DayList SaleDays;
    // By sale and not by day. Whether a sale has been paid thus depends on both this list and
    // SaleDays; looking at one alone could pay it twice.
    std::vector<std::string> PaidSales;
    // Those whose gift the player has taken, and those on which he has come home.
    DayList GiftDays;
    DayList HomeDays;
    std::optional<WheelSpinStruct> WheelSpin;
    // A new field must be added here too, or it would work in memory but be lost between saving
    // and loading. unknownMembers stays out on purpose: it holds what this list doesn't name, and
    // isn't itself a member of the document.
    MEMBERS(PlayerId, Name, Currencies, League, Division, Level, Xp, TipIndex, Stats, Logo, TeamId, TutorialProgression,
            LastToken, PlayerDailyRaces, DailyTradeAvailable, DailyRaceIndex, LanguageCode, TestDriveCar,
            NextTestDriveCar, TestDriveChallenge, ReachedMilestones, LastMilestoneDate, LastDailyIncomeCollect,
            LastSoftCapReset, LastXPCapReset, SoftEarnedToday, XpEarnedToday, PictureUploadID, DailyWinsProgress,
            DailyRewardsProgress, WeeklyRewardsProgress, BoughtOffers, ShopDate, AdStreakStage, LastAdStreak,
            FastTrackCount, TotalRaceCompeted, TodayRaceCompeted, YesterdayRaceCompeted, TotalRaceWon,
            TotalMetersTraveled, LastFreeChallenge, StartCareerDate, HasPurchasedStarterPack, HasPurchasedLeaguePack,
            HasCollectedWelcomePack, HasCollectedCalendarReward, IapCount, CountryCode, BlockFriendRequest,
            HasCollectedSignInRewards, DailyVideoOfferDate, PayToPlayCars, CarsInReserve, BlockList, RacesPerCar,
            BuildingLevels, BuildingSlots, QuestsProgress, QuestPoints, QuestPointsRewardProgress,
            HasCollectedQuestWeeklyBooster, LastClaimedStoryQuestId, TotalRacePoints, HasPurchasedRacePass,
            HasPurchasedVipSubscription, HasFreeCapacityReset, SelectedFlag, PurchasedCars, OwnedLiveries, UsedLiveries,
            LastCarUsed, WeeklyEventProgress, DailyRacesIndexes, FeaturedDailyRacesIndex, JokersPerCarCategory,
            InterstitialTryCount, WinstreakCount, LastRacepassPurchaseSeason, VipVariant, LeaguePoints, ai, LiveryId,
            LiveryColors, BmbUserId, LpPerCategory, RankedWinStreak, CardDraftRarityIndex, InRaceLeaguePoints,
            PrevLeaguePoints, WinStreak, OpenCardDraft, CardDraftCards, CardDraftDraws, TotalRankedRaces,
            ActiveDayCount, DailyReset, TotalFriendlyRace, NewSeason, PrevSeasonInfo, Season, TimedEvents,
            CalendarInfos, DailyTestDriveRacesCount, DailyLiveriesOffer, SlotToEquip, BetterCards, CardsToUpgrade,
            TradeStore, gsPlayerId, DailyOffersData, ShopWeekDate, ShopWeekIndex, ShopWeekLeague, PreviousOpponents,
            LastQuestResetDate, TestDriveGenerationDate, iapBuyList, ShopDays, GrantedPurchases, PaidWheelSpins,
            HasMigratedCurrencies, TotalRaceCompetedDetail, SponsorUsedToday, LastVIPCreditsPack, OpenRace,
            TestDriveDays, DailyIncomeDays, QuestDays, TradeDays, SaleDays, PaidSales, GiftDays, HomeDays, WheelSpin)

    JsonValue::Object unknownMembers;
};

} // namespace torvane
