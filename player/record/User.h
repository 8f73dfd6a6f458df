#pragma once
#include "backend/client/content/CalendarContent.h"
#include "backend/client/records/Player.h"
#include "core/content/Currency.h"
#include "core/kinds/LeagueType.h"
#include "core/kinds/TutorialState.h"

namespace torvane {

// The presents for coming every day.
struct CalendarWeek {
    std::vector<CalendarDay> Days;
    // The place of today's.
    int32_t CurrentDay = 0;
    int32_t Index = 0;
};

// The player while the game runs. Every load begins with a new one; UserDocument.h copies it from and into the document
// that the backend keeps.
class User {
public:
    int32_t GetCurrency(Currency::Type type) const { return currencies[static_cast<size_t>(type)]; }
    // From now on he has this much of it; a negative amount counts as 0.
    void SetCurrency(const Currency& amount) {
        currencies[static_cast<size_t>(amount.CurrencyType)] = std::max(0, amount.Value);
    }

    int32_t LeaguePoints() const { return m_leaguePoints; }
    void SetLeaguePoints(int32_t points) { m_leaguePoints = std::max(0, points); }

    bool IsVipSubscriptionActive() const { return hasPurchasedVipSubscriptionBool; }
    bool IsRacePassActive() const { return hasPurchasedRacePass || IsVipSubscriptionActive(); }
    bool IsMainTutorialDone() const { return TutoState >= TutorialState::DONE; }
    float RankedWinRate() const;

    std::string PlayerId;
    // The account can be found again by one that the player has elsewhere. Not saved.
    bool hYAuthentified = false;
    std::string username;
    std::string UserLogo;
    std::string teamId;
    std::string selectedFlag = "GB";
    std::string countryCode;
    std::string languageCode;
    std::string pictureUploadID;
    std::vector<int64_t> BlockList;
    bool BlockFriendRequest = false;
    bool HasCollectedSignInRewards = false;
    // Belongs to the game's makers, who see their tools. Never stored.
    bool IsDebugWhitelisted = false;

    TutorialState TutoState = TutorialState::LOAD_FIRSTRACE;
    int32_t Level = 1;
    int32_t XP = -1;
    torvane::LeagueType LeagueType = LeagueType::LEAGUE_4;
    std::vector<int32_t> LpPerCategory;
    // What the running race may cost, taken before it starts.
    int32_t InRaceLeaguePoints = 0;
    // The ids of all claimed milestones.
    std::vector<std::string> reachedMilestones;
    DateTime lastMilestoneDate;
    DateTime StartCareerDate;
    int32_t ActiveDayCount = 0;

    // A season's end that the player hasn't seen yet.
    bool NewSeason = false;
    SeasonInfoStruct PrevSeasonInfo;
    int32_t TotalRacePoints = 0;
    bool hasPurchasedRacePass = false;
    bool hasPurchasedVipSubscriptionBool = false;
    int32_t LastRacepassPurchaseSeason = 0;

    // Sponsorship pays a limited sum within three hours.
    int32_t softEarnedToday = 0;
    DateTime lastSoftCapReset;
    bool hasFreeCapacityReset = false;
    int32_t xpEarnedToday = 0;
    DateTime lastXPCapReset;
    DateTime lastDailyIncomeCollect;
    // For which merchandise has paid.
    DayList DailyIncomeDays;
    // When the last trade token came back.
    DateTime LastToken;

    int32_t totalRaceCompeted = 0;
    int32_t totalRaceWon = 0;
    int32_t totalFriendlyRace = 0;
    int32_t totalRankedRaces = 0;
    int32_t TodayRaceCompeted = 0;
    int32_t YesterdayRaceCompeted = 0;
    std::map<int32_t, int32_t> TotalRaceCompetedDetail;
    std::map<int32_t, int32_t> racesPerCar;
    double totalMetersTraveled = 0;
    // Since the game was started.
    int32_t TotalRankedRacesCompeted = 0;
    int32_t TotalRankedRacesWon = 0;
    int32_t rankedWinStreak = 0;
    int32_t WinstreakCount = 0;
    int32_t WinStreak = 0;
    int32_t lastCarUsed = 0;

    std::vector<int32_t> purchasedCars;
    std::vector<int32_t> ownedLiveries;
    // By car.
    std::map<int32_t, int32_t> usedLiveries;
    // By category; 0 for none.
    std::vector<int32_t> PayToPlayCars;
    std::vector<int32_t> JokersPerCarCategory;
    std::vector<int32_t> CarsInReserve;
    // What the badges of the headquarters point at.
    std::vector<int32_t> CardsToUpgrade;
    std::vector<std::string> SlotToEquip;
    std::vector<int32_t> BetterCards;
    // What he asks his friends for.
    torvane::TradeStore TradeStore;
    // On which a friend has given him a blueprint.
    DayList TradeDays;
    // Those whose sale an earlier version has paid, and each sale that has been paid since.
    DayList SaleDays;
    std::vector<std::string> PaidSales;

    std::vector<QuestSaveData> questsProgress;
    int32_t questPoints = 0;
    int32_t questPointsRewardProgress = 0;
    // On which new ones came.
    DayList QuestDays;
    std::string LastQuestResetDate;
    bool HasCollectedQuestWeeklyBooster = false;
    std::string LastClaimedStoryQuestId;
    DateTime lastFreeChallenge;
    int32_t WinsProgress = 0;
    int32_t RewardsProgress = 0;
    int32_t WeeklyProgress = 0;
    // The dates whose gift he has taken, and whether today's is among them: TodaysGift sees to both.
    DayList GiftDays;
    bool HasCollectedCalendarReward = false;
    // The dates on which he has come home.
    DayList HomeDays;
    // None in the first run.
    std::optional<CalendarWeek> CalendarData;
    // The prize that he has won at the wheel and not collected.
    std::optional<WheelSpinStruct> WheelSpin;

    std::vector<DailyRaceData> PlayerDailyRaces;
    // The one that is being raced; -1 for none.
    int32_t DailyRaceIndex = -1;
    std::vector<int32_t> dailyRacesIndexes;
    int32_t FeaturedDailyRacesIndex = 0;
    PlayerProgressionInfoStruct weeklyEventProgress;
    std::optional<int32_t> TestDriveCar;
    std::optional<int32_t> NextTestDriveCar;
    std::optional<ChallengeRaceStruct> TestDriveChallenge;

    // Purchases of the day's offers, by offer.
    std::vector<int32_t> boughtOffers = std::vector<int32_t>(6);
    std::vector<ShopItemStruct> dailyOffersData;
    DateTime shopResetDate;
    DateTime DailyVideoOfferDate;
    // The days whose offers he has had.
    DayList shopDays;
    std::vector<std::string> iapBuyList;
    int32_t IAPCount = 0;
    // The transactions of the store whose goods he has. They stay here until the store doesn't name them any more.
    std::vector<std::string> grantedPurchases;
    // Turns of the prize wheel that he has paid for and not taken.
    int32_t PaidWheelSpins = 0;
    bool HasPurchasedStarterPack = false;
    bool HasPurchasedLeaguePack = false;
    bool HasCollectedWelcomePack = false;
    int32_t InterstitialTryCount = 0;
    int32_t fastTrackCount = 0;
    int32_t adStreakStage = 0;
    DateTime lastAdStreak;

private:
    // By Currency::Type.
    std::array<int32_t, 3> currencies{};
    int32_t m_leaguePoints = 0;
};

} // namespace torvane
