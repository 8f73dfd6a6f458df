/*
 * Translates between the stored player document and the record that the game works with. One list
 * of pairs, VisitPairs, serves both directions: ReadUser and WriteUser each run it with a copy
 * that goes their way, and Convert bridges the differences in type. What needs more than that,
 * such as money or the tutorial's step, follows by hand after the list and may replace what the
 * list has written. Reading also changes the document, since it counts the active day there.
 */
#include "player/record/UserDocument.h"

#include "engine/base/EnumNames.h"

namespace torvane {
namespace {

// Picks the conversion at compile time. Only the branch that fits the two types is compiled, so
// pairs that couldn't be assigned to each other can share one template.
template <class From, class To>
void Convert(const From& from, To& to) {
    // An optional meets a plain field: a missing value becomes 0 and goes through the branches
    // again, so a missing time ends as the DateTime of 0 milliseconds. Between two optionals the
    // last branch applies, and empty stays empty.
    if constexpr (requires { from.value_or(0); } && !requires { to.value_or(0); }) {
        Convert(from.value_or(0), to);
    } else if constexpr (std::is_same_v<From, double> && std::is_same_v<To, DateTime>) {
        to = FromUnixMilliseconds(from);
    } else if constexpr (std::is_same_v<From, DateTime> && !std::is_same_v<To, DateTime>) {
        // A time before 1970 would give a negative number; it is stored as 0.
        to = std::max(0.0, ToUnixMilliseconds(from));
    } else {
        to = from;
    }
}

// Everything that is the same on both sides, or only written in another way.
template <class AnyUser, class AnyPlayer, class Copy>
void VisitPairs(AnyUser& user, AnyPlayer& document, Copy copy) {
    // The user's field comes first in each pair and the document's member second; both lambdas
    // count on that. A pair added here is read and written from then on.
    copy(user.username, document.Name);
    copy(user.PlayerId, document.PlayerId);
    copy(user.UserLogo, document.Logo);
    copy(user.teamId, document.TeamId);
    copy(user.selectedFlag, document.SelectedFlag);
    copy(user.countryCode, document.CountryCode);
    copy(user.languageCode, document.LanguageCode);
    copy(user.pictureUploadID, document.PictureUploadID);
    copy(user.BlockList, document.BlockList);
    copy(user.BlockFriendRequest, document.BlockFriendRequest);
    copy(user.HasCollectedSignInRewards, document.HasCollectedSignInRewards);

    copy(user.Level, document.Level);
    copy(user.XP, document.Xp);
    copy(user.LpPerCategory, document.LpPerCategory);
    copy(user.InRaceLeaguePoints, document.InRaceLeaguePoints);
    copy(user.reachedMilestones, document.ReachedMilestones);
    copy(user.lastMilestoneDate, document.LastMilestoneDate);
    copy(user.StartCareerDate, document.StartCareerDate);
    copy(user.ActiveDayCount, document.ActiveDayCount);

    copy(user.NewSeason, document.NewSeason);
    copy(user.PrevSeasonInfo, document.PrevSeasonInfo);
    copy(user.TotalRacePoints, document.TotalRacePoints);
    copy(user.hasPurchasedRacePass, document.HasPurchasedRacePass);
    copy(user.hasPurchasedVipSubscriptionBool, document.HasPurchasedVipSubscription);
    copy(user.LastRacepassPurchaseSeason, document.LastRacepassPurchaseSeason);

    copy(user.softEarnedToday, document.SoftEarnedToday);
    copy(user.lastSoftCapReset, document.LastSoftCapReset);
    copy(user.hasFreeCapacityReset, document.HasFreeCapacityReset);
    copy(user.xpEarnedToday, document.XpEarnedToday);
    copy(user.lastXPCapReset, document.LastXPCapReset);
    copy(user.lastDailyIncomeCollect, document.LastDailyIncomeCollect);
    copy(user.DailyIncomeDays, document.DailyIncomeDays);
    copy(user.LastToken, document.LastToken);

    copy(user.totalRaceCompeted, document.TotalRaceCompeted);
    copy(user.totalRaceWon, document.TotalRaceWon);
    copy(user.totalFriendlyRace, document.TotalFriendlyRace);
    copy(user.totalRankedRaces, document.TotalRankedRaces);
    copy(user.TodayRaceCompeted, document.TodayRaceCompeted);
    copy(user.YesterdayRaceCompeted, document.YesterdayRaceCompeted);
    copy(user.TotalRaceCompetedDetail, document.TotalRaceCompetedDetail);
    copy(user.racesPerCar, document.RacesPerCar);
    copy(user.totalMetersTraveled, document.TotalMetersTraveled);
    copy(user.rankedWinStreak, document.RankedWinStreak);
    copy(user.WinstreakCount, document.WinstreakCount);
    copy(user.lastCarUsed, document.LastCarUsed);

    copy(user.purchasedCars, document.PurchasedCars);
    copy(user.ownedLiveries, document.OwnedLiveries);
    copy(user.PayToPlayCars, document.PayToPlayCars);
    copy(user.JokersPerCarCategory, document.JokersPerCarCategory);
    copy(user.CarsInReserve, document.CarsInReserve);
    copy(user.CardsToUpgrade, document.CardsToUpgrade);
    copy(user.SlotToEquip, document.SlotToEquip);
    copy(user.BetterCards, document.BetterCards);
    copy(user.TradeStore, document.TradeStore);
    copy(user.TradeDays, document.TradeDays);
    copy(user.SaleDays, document.SaleDays);
    copy(user.PaidSales, document.PaidSales);

    copy(user.questsProgress, document.QuestsProgress);
    copy(user.questPoints, document.QuestPoints);
    copy(user.questPointsRewardProgress, document.QuestPointsRewardProgress);
    copy(user.QuestDays, document.QuestDays);
    copy(user.LastQuestResetDate, document.LastQuestResetDate);
    copy(user.HasCollectedQuestWeeklyBooster, document.HasCollectedQuestWeeklyBooster);
    copy(user.LastClaimedStoryQuestId, document.LastClaimedStoryQuestId);
    copy(user.lastFreeChallenge, document.LastFreeChallenge);
    copy(user.WinsProgress, document.DailyWinsProgress);
    copy(user.RewardsProgress, document.DailyRewardsProgress);
    copy(user.WeeklyProgress, document.WeeklyRewardsProgress);
    copy(user.HasCollectedCalendarReward, document.HasCollectedCalendarReward);
    copy(user.GiftDays, document.GiftDays);
    copy(user.HomeDays, document.HomeDays);
    copy(user.WheelSpin, document.WheelSpin);

    copy(user.PlayerDailyRaces, document.PlayerDailyRaces);
    copy(user.dailyRacesIndexes, document.DailyRacesIndexes);
    copy(user.FeaturedDailyRacesIndex, document.FeaturedDailyRacesIndex);
    copy(user.weeklyEventProgress, document.WeeklyEventProgress);
    copy(user.TestDriveCar, document.TestDriveCar);
    copy(user.NextTestDriveCar, document.NextTestDriveCar);

    copy(user.boughtOffers, document.BoughtOffers);
    copy(user.dailyOffersData, document.DailyOffersData);
    copy(user.shopResetDate, document.ShopDate);
    copy(user.DailyVideoOfferDate, document.DailyVideoOfferDate);
    copy(user.iapBuyList, document.iapBuyList);
    copy(user.shopDays, document.ShopDays);
    copy(user.grantedPurchases, document.GrantedPurchases);
    copy(user.PaidWheelSpins, document.PaidWheelSpins);
    copy(user.IAPCount, document.IapCount);
    copy(user.HasPurchasedStarterPack, document.HasPurchasedStarterPack);
    copy(user.HasPurchasedLeaguePack, document.HasPurchasedLeaguePack);
    copy(user.HasCollectedWelcomePack, document.HasCollectedWelcomePack);
    copy(user.InterstitialTryCount, document.InterstitialTryCount);
    copy(user.fastTrackCount, document.FastTrackCount);
    copy(user.adStreakStage, document.AdStreakStage);
    copy(user.lastAdStreak, document.LastAdStreak);
}

// A document without an active day gets its first one here; later ones count when DailyReset is
// set. Both together add only one: 0 becomes 1, and 7 with a reset becomes 8.
void CountActiveDay(Player& document) {
    if (document.ActiveDayCount == 0 || document.DailyReset) ++document.ActiveDayCount;
}

// Runs after VisitPairs, which has overwritten the record's own defaults with what the document
// had, even with empty text. Only a wholly empty list is filled; a short one stays short.
void FillGaps(User& user, const Player& document) {
    constexpr int32_t kCardDraftAt = 3;
    // A streak of 3 stays, 4 or more starts again at 0.
    if (user.rankedWinStreak > kCardDraftAt) user.rankedWinStreak = 0;
    if (user.LpPerCategory.empty()) user.LpPerCategory.resize(5);
    if (user.JokersPerCarCategory.empty()) user.JokersPerCarCategory.resize(5);
    if (user.reachedMilestones.empty()) user.reachedMilestones = {"Level 1"};
    if (user.selectedFlag.empty()) user.selectedFlag = "GB";
    // Asks the document, because the user's field already holds a converted value.
    // lastMilestoneDate must have been copied by then.
    if (!document.StartCareerDate) user.StartCareerDate = user.lastMilestoneDate;
}

// Keeps the first of each id and their order: {7, 3, 7} becomes {7, 3}.
std::vector<int32_t> WithoutRepeats(const std::vector<int32_t>& ids) {
    std::vector<int32_t> once;
    for (const int32_t id : ids) {
        if (std::ranges::find(once, id) == once.end()) once.push_back(id);
    }
    return once;
}

} // namespace

void SetCurrencies(User& user, const std::map<std::string, int32_t>& amounts) {
    for (const auto& [code, amount] : amounts) {
        if (const auto type = Currency::FindType(code)) user.SetCurrency({amount, *type});
    }
}

User ReadUser(Player& document) {
    // Has to come before VisitPairs, which copies ActiveDayCount; otherwise the user would miss
    // the day that was just added.
    CountActiveDay(document);
    User user;
    // The lambda turns the pair round, since Convert takes its source first. With as_const a copy
    // in the wrong direction doesn't compile.
    VisitPairs(user, std::as_const(document), [](auto& field, const auto& member) { Convert(member, field); });
    SetCurrencies(user, document.Currencies);
    user.SetLeaguePoints(document.LeaguePoints);
    user.WinStreak = document.WinStreak.value_or(0);
    // A name that the enum doesn't have gives LOAD_FIRSTRACE, the step that a new User has.
    user.TutoState = EnumFromName<TutorialState>(document.TutorialProgression).value_or(TutorialState::LOAD_FIRSTRACE);
    FillGaps(user, document);
    return user;
}

void WriteUser(const User& user, Player& document) {
    VisitPairs(user, document, [](const auto& field, auto& member) { Convert(field, member); });
    // emplace leaves a key alone that is already there, so without the clearing the old amounts
    // would stay. Afterwards each kind in kTypes has its entry, even with a balance of 0.
    document.Currencies.clear();
    for (const auto type : Currency::kTypes) {
        document.Currencies.emplace(Currency(0, type).CurrencyId(), user.GetCurrency(type));
    }
    document.LeaguePoints = user.LeaguePoints();
    document.TutorialProgression = EnumName(user.TutoState);
    // Replaces the plain flag from the list: for a VIP subscriber without a race pass the document
    // says true.
    document.HasPurchasedRacePass = user.IsRacePassActive();
    // Without a challenge in the record the document keeps the one it had.
    if (user.TestDriveChallenge) document.TestDriveChallenge = *user.TestDriveChallenge;
    document.CarsInReserve = WithoutRepeats(user.CarsInReserve);
    // push_back only appends, so the earlier entries have to go first. Of the map only the
    // liveries are stored, not the keys.
    document.UsedLiveries.clear();
    for (const auto& [_, livery] : user.usedLiveries) document.UsedLiveries.push_back(livery);
}

} // namespace torvane
