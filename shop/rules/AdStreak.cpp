/*
 * Runs the row of rewarded adverts: it reads the rewards by league from a backend constant, shows
 * an advert and hands out the reward of the stage reached. Load fills m_rewards; before that the
 * row is empty and Watch gives nothing. Progress lies in ShopMemory as a stage and the time of the
 * row's first advert, and the stage counts only while that window is open. Watch leads from the
 * advert to the claim, hands it Settle to move the stage on, and then renews the reminder and the
 * analytics.
 */
#include "shop/rules/AdStreak.h"

#include "analytics/AnalyticsService.h"
#include "analytics/GameNotificationsFactory.h"
#include "analytics/GameNotificationsManager.h"
#include "backend/client/BackendContentService.h"
#include "cards/rules/PromisedReward.h"
#include "core/time/GameClock.h"
#include "engine/base/ParseNumber.h"
#include "engine/scene/Failure.h"
#include "player/progress/LeagueMilestones.h"
#include "shop/rules/AdvertisementService.h"
#include "shop/rules/ShopCatalogue.h"
#include "shop/rules/ShopMemory.h"

namespace torvane {
namespace {

// Stands for whichever epic card the day brings.
constexpr int32_t kCardOfTheDay = 0;

std::optional<Reward> ReadReward(const std::map<std::string, std::string>& entry) {
    const auto member = [&](const char* name) { return entry.contains(name) ? entry.at(name) : std::string(); };
    const std::string type = member("rewardType");
    // A quantity that is absent or isn't a number counts as 1.
    const int32_t quantity = ParseNumber(member("quantity")).value_or(1);
    if (type == "BOOSTER") return Reward::Booster(member("ID"));
    // An ID that can't be read turns into the card of the day, which GetRewards fills in later.
    if (type == "CARD") return Reward::Card(ParseNumber(member("ID")).value_or(kCardOfTheDay), quantity);
    if (type == "EPICDAILYOFFER") return Reward::Card(kCardOfTheDay);
    return PromisedMoney(type, quantity);
}

// One that the shop sells today, or another one that the player's divisions have brought.
int32_t CardOfTheDay() {
    if (const auto offered = System<ShopCatalogue>().GetEpicDailyOfferCard()) return *offered;
    ItemList cards = System<LeagueMilestones>().RevealedCards();
    const auto isEpic = [](const auto& card) {
        return card->Rarity() == CardRarity::EPIC && card->ItemType() != InventoryItem::CAR && !card->Inactive();
    };
    std::erase_if(cards, std::not_fn(isEpic));
    // Whoever has revealed no fitting card gets one out of the whole database, by the same
    // conditions.
    if (cards.empty())
        cards = System<DatabaseService>().GetAllItems([](const DatabaseItem& card) {
            return card.cardRarity == CardRarity::EPIC && card.itemType != InventoryItem::CAR && !card.inactive;
        });
    // The number of the day picks the card, so it stays the same all day as long as the list does:
    // day 20000 with 7 cards leaves 1, the second card.
    const auto day = static_cast<size_t>(Today().time_since_epoch().count());
    return cards.at(day % cards.size())->Id();
}

// By league.
Task<std::vector<Rewards>> LoadRewards() {
    using Entries = std::vector<std::vector<std::map<std::string, std::string>>>;
    std::vector<Rewards> rewards;
    for (const auto& entries : co_await System<BackendContentService>().GetConstant<Entries>("AdStreakRewards")) {
        Rewards& league = rewards.emplace_back();
        for (const auto& entry : entries) {
            if (auto reward = ReadReward(entry)) league.push_back(std::move(*reward));
        }
    }
    co_return rewards;
}

} // namespace

Task<> AdStreak::Load() {
    try {
        // Assigned only once the whole list has arrived, so a failure halfway never leaves a
        // mixture.
        m_rewards = co_await LoadRewards();
    } catch (...) {
        // What is known already stays.
        LogFailure("The rewards for adverts", std::current_exception());
    }
}

const Rewards& AdStreak::RowOfLeague() const {
    static const Rewards none;
    // The lowest league has the highest number, and whoever is in none counts as one of its players.
    const LeagueType league = System<LeagueUpService>().PlayerLeague();
    const auto lowest = static_cast<size_t>(LeagueType::LEAGUE_4);
    // Turns the league's number round into an index: LEAGUE_4 gives 0, the number below it gives
    // 1. A place for which no row was loaded leads to the empty one.
    const size_t place = league == LeagueType::DEFAULT ? 0 : lowest - static_cast<size_t>(league);
    return place < m_rewards.size() ? m_rewards[place] : none;
}

Rewards AdStreak::GetRewards() const {
    Rewards rewards = RowOfLeague();
    for (Reward& reward : rewards) {
        // Changes only the copy, so m_rewards keeps the placeholder and a new day can bring
        // another card.
        if (reward.kind == Reward::Kind::Card && reward.id == kCardOfTheDay) reward.id = CardOfTheDay();
    }
    return rewards;
}

// A clock that was ahead has noted a time that is still to come.
bool AdStreak::IsWindowOver() const { return Now() >= NextAdStreakDateTime() || Now() < m_memory.LastAdStreak; }

// The saved stage isn't cleared when the window ends, only read as 0; Settle overwrites it with
// the next first advert.
int32_t AdStreak::GetStreakStage() const { return IsWindowOver() ? 0 : m_memory.AdStreakStage; }

Task<AdStreak::Outcome> AdStreak::Watch() {
    if (IsWatching() || !IsStreakAvailable()) co_return Outcome::NotGiven;
    // The coroutine owns this marker and m_watching merely observes it, so IsWatching turns false
    // on every way out, a thrown exception included.
    const std::shared_ptr<const void> watching = std::make_shared<char>();
    m_watching = watching;
    if (!co_await System<AdvertisementService>().Show(AdvertisementService::Placement::DailyRewards)) {
        co_return Outcome::NoAdvert;
    }
    // Read only after the advert, as the window may have ended meanwhile and the row begun again
    // at 0.
    const int32_t stage = GetStreakStage();
    const Rewards rewards = GetRewards();
    // Keeps the index inside a row that has become shorter during the advert: stage 4 with 3
    // rewards picks the last one, and Settle then refuses that stage.
    const Reward reward = rewards.at(std::min(static_cast<size_t>(stage), rewards.size() - 1));
    const bool isGiven = co_await System<RewardClaims>().ClaimInTurn({reward}, [this, stage] { return Settle(stage); });
    if (!isGiven) co_return Outcome::NotGiven;
    Remind();
    Record();
    co_return Outcome::Rewarded;
}

bool AdStreak::Settle(int32_t stage) {
    // Refuses a stage that has changed since Watch read it, before anything is written, so one
    // stage isn't counted twice.
    if (GetStreakStage() != stage || stage >= Length()) return false;
    // Later adverts leave the time alone and so don't prolong the row: begun at 10:00, it ends at
    // 14:00.
    if (stage == 0) m_memory.LastAdStreak = Now();
    m_memory.AdStreakStage = stage + 1;
    return true;
}

// Of the next row, when it begins. Whoever has taken all of this one needs no word.
void AdStreak::Remind() const {
    const auto reminder = GameNotificationsFactory::CreateAdsStreakNearlyResetNotification();
    GameNotificationsManager& notifications = System<GameNotificationsManager>();
    if (IsStreakAvailable()) {
        notifications.ScheduleNotification(reminder, NextAdStreakDateTime());
    } else {
        notifications.CancelNotification(reminder);
    }
}

void AdStreak::Record() const {
    AnalyticsService& analytics = System<AnalyticsService>();
    analytics.RecordEvent(TRVGameEvent("rewarded_video_end").AddParam(Attribute::StoreName));
    // Goes on only after the last reward of the row, when the stage has reached its length.
    if (IsStreakAvailable()) return;
    analytics.RecordEvent(TRVGameEvent("ads_streak_finished")
                              .AddParam("adsstreak_completed", true)
                              .AddParam("adsstreak_notcompleted", false)
                              .AddParams({Attribute::PlayerAttributes, Attribute::PointsAttributes, Attribute::UserId,
                                          Attribute::DeviceName}));
}

} // namespace torvane
