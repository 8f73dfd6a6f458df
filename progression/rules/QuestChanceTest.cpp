/*
 * Checks the same objectives for a player who has just started and for one who has everything,
 * then the exact limit for upgrades. The order matters: the beginner is checked first, since
 * GiveEverything changes the same player for good, and the last part needs all his cards at their
 * highest level.
 */
#include "engine/base/EnumNames.h"
#include "player/PlayerFixture.h"
#include "player/progress/LeagueMilestones.h"
#include "player/progress/LevelMilestones.h"
#include "progression/rules/QuestChance.h"

namespace torvane {
namespace {

using enum QuestObjective;

class QuestChance : public PlayerTest {
protected:
    void GiveEverything() {
        for (const BuildingType type : BuildingHelper::kAll) player.Buildings.SetBuildingLevel(type, 1);
        for (const auto& card : System<DatabaseService>().GetAllItems()) {
            if (!player.Inventory.HasItem(card->Id())) player.GiveCard(card->Id());
        }
        // Leaves no upgrade on any card, which is why upgrade quests are out of reach for the
        // veteran.
        for (const auto& card : player.Inventory.Items) card->Level = card->MaxLevel;
        for (auto& division : System<LeagueMilestones>().GetMilestones()) division.isClaimed = true;
        // Exactly the points of the last milestone, so none has more and no level is ahead.
        user.XP = System<LevelMilestones>().GetMilestones().back().pointsValue;
        user.Level = 99;
    }
};

TEST_F(QuestChance, IsThereForWhatThePlayerCanDo) {
    struct Case {
        QuestObjective objective;
        bool forBeginner;
        bool forVeteran;
    };
    // For each objective what is expected of the beginner, then of the veteran.
    const std::vector<Case> cases{{FINISH_RACE, true, true},          {FINISH_ENDURANCE, false, true},
                                  {WIN_DAILY_FEATURED, false, true},  {UPGRADE_CARD, true, false},
                                  {UPGRADE_CARD_DRIVER, true, false}, {UPGRADE_CARD_MARKETING, false, false},
                                  {UPGRADE_CARD_RARE, false, false},  {COLLECT_CARD, true, true},
                                  {LAUNCH_RESEARCH, false, true},     {COLLECT_DAILY_INCOME, false, false},
                                  {REACH_LEVEL_UP, true, false},      {REACH_DIVISION_UP, true, false},
                                  {COLLECT_XP, true, true},           {PASS_TIER, true, true}};
    Start();
    // The pointer to member picks the column, so both players go through the same table.
    const auto check = [&](bool Case::* expected) {
        for (const Case& each : cases) {
            EXPECT_EQ(CanBeDone({.Objective = each.objective, .ObjectiveCount = 3}), each.*expected)
                << EnumName(each.objective);
        }
    };
    check(&Case::forBeginner);
    GiveEverything();
    check(&Case::forVeteran);

    const auto driver = player.Inventory.GetItemById(4003);
    // All other cards are full, so these two levels are the only ones left: a count of 2 fits and
    // 3 doesn't.
    driver->Level = driver->MaxLevel - 2;
    EXPECT_TRUE(CanBeDone({.Objective = UPGRADE_CARD, .ObjectiveCount = 2}));
    EXPECT_FALSE(CanBeDone({.Objective = UPGRADE_CARD, .ObjectiveCount = 3})) << "there are only two left";
}

} // namespace
} // namespace torvane
