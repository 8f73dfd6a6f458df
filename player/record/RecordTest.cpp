#include "cards/items/StatConstants.h"
#include "core/content/RacingContent.h"
#include "engine/device/DeviceInfo.h"
#include "engine/platform/Settings.h"
#include "player/PlayerFixture.h"
#include "player/record/UserDocument.h"
#include "player/social/TradingService.h"

namespace torvane {
namespace {

using testing::ElementsAre;

// Gives every member a value of its own, so that two that are mixed up show.
class Filler {
public:
    template <class T>
    void Fill(T& value) {
        if constexpr (std::is_same_v<T, JsonValue::Object> || std::is_same_v<T, bool>) {
            value = T(1);
        } else if constexpr (std::is_enum_v<T> || std::is_arithmetic_v<T>) {
            value = static_cast<T>(++m_last);
        } else if constexpr (std::is_same_v<T, std::string>) {
            value = std::to_string(++m_last);
        } else if constexpr (std::is_same_v<T, DateTime>) {
            value = FromUnixMilliseconds(++m_last);
        } else if constexpr (std::is_same_v<T, DayList>) {
            value.Add(FromUnixMilliseconds(++m_last));
        } else if constexpr (json::isHolder<T>) {
            Fill(value.emplace());
        } else if constexpr (json::isMap<T>) {
            typename T::key_type key{};
            Fill(key);
            Fill(value[key]);
        } else if constexpr (HasMembers<T>) {
            T::VisitMembers(value, [this](const char*, auto& member) { this->Fill(member); });
        } else {
            Fill(value.emplace_back());
        }
    }

private:
    int m_last = 0;
};

TEST(UserDocument, ComesBackAsItWas) {
    Player document;
    Filler().Fill(document);
    document.Currencies = {{"HARD", 2}, {"SOFT", 1}, {"TRADETOKEN", 3}};
    document.TutorialProgression = "DONE";
    document.DailyReset = false;
    document.RankedWinStreak = 2;
    document.HasPurchasedVipSubscription = false;
    Player copy = document;
    User user = ReadUser(copy);
    user.usedLiveries[1014] = document.UsedLiveries.front();

    Player written;
    WriteUser(user, written);
    Player expected = document;
    WriteUser(user, expected);
    EXPECT_EQ(ToJson(expected), ToJson(document));
    EXPECT_EQ(written.Xp, document.Xp);
    EXPECT_EQ(written.StartCareerDate, document.StartCareerDate);
}

TEST(UserDocument, FillsWhatOlderOnesLack) {
    for (const auto& [days, isNewDay, expected] :
         {std::tuple(0, false, 1), std::tuple(0, true, 1), std::tuple(5, true, 6), std::tuple(5, false, 5)}) {
        Player document;
        document.ActiveDayCount = days;
        document.DailyReset = isNewDay;
        document.RankedWinStreak = 4;
        const User user = ReadUser(document);
        EXPECT_EQ(user.ActiveDayCount, expected);
        EXPECT_EQ(document.ActiveDayCount, expected);
        EXPECT_EQ(user.rankedWinStreak, 0);
        EXPECT_EQ(user.LpPerCategory.size(), 5u);
        EXPECT_THAT(user.reachedMilestones, ElementsAre("Level 1"));
        EXPECT_EQ(user.selectedFlag, "GB");
        EXPECT_EQ(user.TutoState, TutorialState::LOAD_FIRSTRACE);
    }
}

TEST_F(PlayerTest, GoesOnWhereHisLevelIs) {
    System<RacingContent>().cars.Add({.Id = 1014, .Liveries = {101401, 101402}});
    backend->player.PurchasedCars = {1014};
    for (const auto& [progression, xp, used, state, livery] :
         {std::tuple("DONE", 0, 101402, TutorialState::DONE, 101401),
          std::tuple("HQ_ON_LEVEL_2", 250, 101402, TutorialState::DONE_DRIVER, 101401),
          std::tuple("DONE", 350, 101499, TutorialState::DONE_MARKETING, 101401),
          std::tuple("HQ_FINAL_POPUP", 0, 101402, TutorialState::LOAD_FIRSTRACE, 101401),
          std::tuple("Nobody", 0, 101402, TutorialState::LOAD_FIRSTRACE, 101401)}) {
        backend->player.TutorialProgression = progression;
        backend->player.Xp = xp;
        backend->player.Level = xp > 300 ? 3 : xp > 200 ? 2 : 1;
        backend->player.UsedLiveries = {used};
        Start();
        EXPECT_EQ(user.TutoState, state);
        EXPECT_EQ(user.usedLiveries.at(1014), livery);
        EXPECT_EQ(player.Inventory.HasItem(4804), state != TutorialState::LOAD_FIRSTRACE);
    }
    backend->player.OwnedLiveries = {101402};
    backend->player.UsedLiveries = {101402};
    Start();
    EXPECT_EQ(user.usedLiveries.at(1014), 101402);
}

TEST_F(PlayerTest, FindsHisMoneyWhereItIsKept) {
    backend->player.Currencies = {{"SOFT", 5}};
    backend->player.HasMigratedCurrencies = true;
    EXPECT_THROW(Start(), std::runtime_error) << "an empty purse would be saved for good";
    EXPECT_TRUE(player.BackendPlayerData.HasMigratedCurrencies);
    backend->purse = {{"SOFT", 900}, {"HARD", 40}};
    Start();
    EXPECT_EQ(user.GetCurrency(Currency::Type::Cash), 900);
    EXPECT_EQ(user.GetCurrency(Currency::Type::Credits), 40);
    EXPECT_FALSE(player.BackendPlayerData.HasMigratedCurrencies);
}

TEST_F(PlayerTest, KnowsWhatThingsCostAndWhatComesForFree) {
    Start();
    EXPECT_EQ(user.CalendarData->Days.at(0).Rewards.at(0).CurrencyId, "SOFT");
    EXPECT_EQ(System<TimedJobs>().PriceOneHourFastTrack, 10);
    EXPECT_EQ(player.BuildingSlotPrices.at(BuildingType::FACTORY).size(), 12u);
    EXPECT_TRUE(player.BuildingSlotPrices.at(BuildingType::CHASSIS).empty());
    EXPECT_EQ(System<TradingService>().GetPrice(4).Value, 1);
    EXPECT_EQ(System<StatConstants>().Find("PIT_STOP_TIME")->unit, "%");
}

TEST_F(PlayerTest, TakesOneDelayedTutorialStepOnlyFromWhereItWasOrdered) {
    player.SetTutorialStep(TutorialState::HQ_PRESENTATION);
    player.DelayedIncrementTutorialStep();
    player.DelayedIncrementTutorialStep(0);
    world.AdvanceFor(0.2);
    EXPECT_EQ(user.TutoState, TutorialState::HQ_PRESENTATION);
    world.AdvanceFor(0.2);
    EXPECT_EQ(user.TutoState, TutorialState::HQ_ENTER_FACTORY);
    world.AdvanceFor(1);
    EXPECT_EQ(user.TutoState, TutorialState::HQ_ENTER_FACTORY);

    player.DelayedIncrementTutorialStep();
    player.SetTutorialStep(TutorialState::DONE);
    player.SetTutorialStep(TutorialState::HQ_ENTER_FACTORY);
    world.AdvanceFor(1);
    EXPECT_EQ(user.TutoState, TutorialState::HQ_ENTER_FACTORY);
}

TEST_F(PlayerTest, ReadsInHisLanguage) {
    Settings& settings = System<Settings>();
    for (const auto& [device, language] : {std::pair("pt-PT", "pt-BR"), std::pair("fi", "en"), std::pair("", "en")}) {
        settings.SetString("gameLanguage", "");
        System<DeviceInfo>().language = device;
        Start();
        EXPECT_EQ(user.languageCode, language);
        EXPECT_EQ(settings.GetString("gameLanguage"), language) << "for the next start";
    }
    settings.SetString("gameLanguage", "tr");
    Start();
    EXPECT_EQ(user.languageCode, "tr");
}

} // namespace
} // namespace torvane
