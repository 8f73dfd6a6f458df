/*
 * Tests that the shipped content fits the program and that its dates follow the calendar. The
 * fixture puts the content in use in a fresh world for each test, and its ReadAll reads the
 * documents of one type as their record and reports those that don't fit. The tests without the
 * fixture check reward steps and date marks on small texts. The last test moves the world's clock
 * to see the dates renewed.
 */
#include "backend/client/BackendContentService.h"
#include "backend/client/ContentCheck.h"
#include "backend/client/content/BlueprintDropRatesContent.h"
#include "backend/client/content/CalendarContent.h"
#include "backend/client/content/CardSimulatorContent.h"
#include "backend/client/content/CloudCodeConstantsContent.h"
#include "backend/client/content/ConfigsContent.h"
#include "backend/client/content/DailyWinsConstantsContent.h"
#include "backend/client/content/DiscountCalendarContent.h"
#include "backend/client/content/QuestsThematicsContent.h"
#include "backend/client/content/ShopContent.h"
#include "engine/scene/ContentSource.h"

#include <gmock/gmock.h>
#include <set>

namespace torvane {
namespace {

class Content : public testing::Test {
protected:
    // The world is a member, so it exists before this body runs.
    Content() { UseContent(OpenContent()); }

    template <class T>
    std::map<std::string, T> ReadAll() {
        std::map<std::string, T> all;
        for (const auto& [id, content] : documents().All()) {
            if (!id.starts_with(std::string(T::kContentType) + '.')) continue;
            try {
                all[id] = FromJson<T>(*content);
                // A member that the record lacks would be lost without a word.
                for (const auto& [name, value] : content->AsObject()) {
                    // The record is written back as JSON and has to show the name again. This
                    // covers the outermost members, not those inside them.
                    EXPECT_NE(ToJson(all[id]).Find(name), nullptr) << id << " has the unknown member " << name;
                }
            } catch (const std::exception& error) {
                ADD_FAILURE() << id << ": " << error.what();
            }
        }
        // Without this, a type that matches no document would pass unnoticed.
        EXPECT_FALSE(all.empty()) << "there is no " << T::kContentType;
        return all;
    }
    ContentDocuments& documents() { return System<ContentDocuments>(); }

    World world;
};

TEST_F(Content, EveryDocumentFitsItsRecord) {
    const auto read = [this]<class... T>() { (ReadAll<T>(), ...); };
    // The types can't be deduced from arguments, so the call operator is named to pass them.
    read.operator()<BlueprintDropRatesContent, BoosterContent, BundlesContent, CalendarContent, CardSimulatorContent,
                    ChallengesContent, CloudCodeConstantsContent, ConfigsContent, DailyRaceRewardsContent,
                    DailyWinsConstantsContent, DiscountCalendarContent, DriverDefinition, NewLeagueMilestonesContent,
                    NewLevelMilestonesContent, PointsToBoosterContent, QuestsContent, QuestsThematicsContent,
                    RacingEventsContent, RewardBoosters, SeasonsContent, ShopContent>();
}

TEST_F(Content, WhateverADocumentNamesExists) { EXPECT_THAT(ContentCheck().FindFaults(), testing::IsEmpty()); }

TEST(EventRewards, LeaveOutKindsThatNobodyKnows) {
    using Step = UpgradableReward::Step;
    // Type 7 is the unknown one. Its entry has to go from all four lists together, so that GOLD
    // keeps its own 1 and 30.
    const auto reward = ParseJson<UpgradableReward>(R"({"Types": [0, 7, 1], "Data": ["HARD", "LAPS", "GOLD"],
                                                        "Value": [20, 3, 1], "MinPointsToUnlock": [10, 20, 30]})");
    EXPECT_EQ(reward.Steps(),
              (std::vector<Step>{{RewardType::Currency, "HARD", 20, 10}, {RewardType::Booster, "GOLD", 1, 30}}));
    // 29 points fall short of the 30 for GOLD, so the step at 10 is the last one reached.
    EXPECT_EQ(reward.GetStepByPoints(29)->MinPointsToUnlock, 10);
}

TEST(ContentDates, FollowTheCalendar) {
    // A Tuesday in December: month 3 falls into the next year, and Monday has just passed, so the
    // next is six days off.
    const DateTime now = std::chrono::sys_days{std::chrono::year{2026} / 12 / 22} + std::chrono::hours{19};
    const std::vector<std::pair<std::string, std::string>> cases{
        {R"(["{season}"])", "[12]"},
        {R"(["{season:3}"])", "[15]"},
        {R"(["{season:8}"])", "[8]"},
        {R"(["{season:6}"])", "[18]"},
        {R"(["{seasonEnd:12}"])", R"(["2027-01-01"])"},
        {R"(["{weekday:2}"])", R"(["2026-12-22"])"},
        {R"(["{weekday:1}"])", R"(["2026-12-28"])"},
        {R"(["{\"a\":1}", "{season}"])", R"(["{\"a\":1}", 12])"},
    };
    for (const auto& [text, expected] : cases) EXPECT_EQ(FillInDates(text, now), expected) << text;
}

TEST_F(Content, HasTheDatesOfTheLatestLoad) {
    const auto ids = [&] {
        std::set<int32_t> seasons;
        for (const auto& [_, season] : ReadAll<SeasonsContent>()) seasons.insert(season.ID);
        return seasons;
    };
    world.clock.SetUtcNow(*ParseDate("2026-12-31"));
    // Seasons reach five months back: 12 - 5 = 7 on the last day of 2026, and 13 - 5 = 8 on the
    // day after.
    EXPECT_EQ(*ids().begin(), 7);
    world.clock.SetUtcNow(*ParseDate("2027-01-01"));
    const size_t count = documents().All().size();
    documents().RenewDates();
    EXPECT_EQ(*ids().begin(), 8);
    // Renewed documents take the places of the old ones and aren't added to them.
    EXPECT_EQ(documents().All().size(), count);
}

} // namespace
} // namespace torvane
