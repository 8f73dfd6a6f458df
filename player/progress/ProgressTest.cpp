/*
 * Checks how points and experience turn into leagues, levels and unlocks, and how documents turn
 * into rewards. The Progress tests prepare the backend's player or documents where they need to,
 * call Start to load them and then ask the services; points set in user afterwards count without
 * another load. The last test needs no player: it builds a catalogue of one card and runs
 * GenerateRewards on a parsed document.
 */
#include "player/PlayerEvents.h"
#include "player/PlayerFixture.h"
#include "player/progress/CareerMemory.h"
#include "player/progress/LeagueMilestones.h"
#include "player/progress/LevelMilestones.h"

#include <set>

namespace torvane {
namespace {

class Progress : public PlayerTest {
protected:
    LeagueUpService& leagues = System<LeagueUpService>();
    LevelUpService& levels = System<LevelUpService>();
    LeagueMilestones& divisions = System<LeagueMilestones>();
};

TEST_F(Progress, LeaguePointsLeadThroughTheSeasonsDivisions) {
    // No ladder is set before Start.
    EXPECT_EQ(leagues.LeagueFromPoints(0), LeagueType::DEFAULT);
    Start();
    const std::vector<NewLeagueMilestonesContent>& steps = divisions.GetMilestones();
    int32_t place = 0;
    for (const NewLeagueMilestonesContent& step : steps) {
        // Keeps "L1D4" and the like; steps have longer ids.
        if (step.id.size() != 4 || step.id[0] != 'L') continue;
        EXPECT_EQ(leagues.LeagueFromPoints(step.pointsValue), step.leagueType) << step.id;
        EXPECT_EQ(leagues.DivisionFromPoints(step.pointsValue), step.id[3] - '0') << step.id;
        // The milestones are sorted by points, so the places have to come up as 0, 1, 2 and so on.
        EXPECT_EQ(leagues.GlobalDivision(step.pointsValue), place++) << step.id;
    }
    // The sum of divisionsPerLeague: 4 + 5 + 5 + 9 + 1.
    EXPECT_EQ(place, 24);
    EXPECT_EQ(leagues.GetLeagueFullName(), "ROOKIE D4");
    leagues.AddLeaguePoints(130);
    EXPECT_EQ(leagues.Division(), 3);
    leagues.AddLeaguePoints(-500);
    EXPECT_EQ(user.LeaguePoints(), 0);
}

TEST_F(Progress, LeaguesUnlockCarsAndCircuits) {
    backend->player.SetLeaguePoints(126);
    backend->document.Part<CareerMemory>().ReachedMilestones = {"L1D4", "L1D3"};
    Start();
    EXPECT_EQ(divisions.GetLastMilestoneWithDivisionPack()->id, "L1D3");
    EXPECT_TRUE(divisions.IsCarCategoryUnlocked(0));
    EXPECT_FALSE(divisions.IsCarCategoryUnlocked(1));
    // Category 0 is open and 1 is not, so the workshop shows up to 1.
    EXPECT_EQ(divisions.GetMaxCarCategory(), 1);
    EXPECT_TRUE(divisions.IsTrackUnlocked("Silverstone"));
    EXPECT_TRUE(divisions.IsTrackUnlocked("A track that no league unlocks"));
}

TEST_F(Progress, ReachedDivisionsRevealTheirCards) {
    Start();
    const auto cards = divisions.RevealedCards();
    EXPECT_GT(cards.size(), 2u);
    EXPECT_FALSE(divisions.IsRewardWaiting()) << "divisions are claimed by themselves";
    // Straight into the user, as RevealedCards reads the points anew with each call.
    user.SetLeaguePoints(126);
    const auto more = divisions.RevealedCards();
    EXPECT_GT(more.size(), cards.size());
    std::set<int32_t> ids;
    for (const auto& card : more) EXPECT_TRUE(ids.insert(card->Id()).second) << "each once";

    for (NewLeagueMilestonesContent& milestone : divisions.GetMilestones()) {
        if (milestone.id.find("step") == std::string::npos) continue;
        user.SetLeaguePoints(milestone.pointsValue);
        EXPECT_TRUE(divisions.IsRewardWaiting());
        // Without this the step would still be waiting when the loop comes to the next one, as the
        // points don't fall again.
        milestone.isClaimed = true;
        EXPECT_FALSE(divisions.IsRewardWaiting());
    }
}

TEST_F(Progress, ExperienceRaisesTheLevel) {
    Start();
    levels.SetLevels({0, 100, 300, 600});
    // Below the first entry, just under a begin, on a begin and on the last entry.
    for (const auto& [xp, level] : {std::pair(-1, 1), std::pair(99, 1), std::pair(100, 2), std::pair(600, 4)}) {
        EXPECT_EQ(levels.LevelFromXP(xp), level) << xp;
    }
    user.XP = 0;
    levels.AddXP(1000);
    EXPECT_EQ(std::pair(user.XP, user.Level), std::pair(600, 4));
    // Level 3 ends where level 4 begins; nothing follows level 4, hence the 0 below.
    EXPECT_EQ(levels.PlayerLevelToXP(3), 600);
    EXPECT_EQ(levels.PlayerLevelToXP(4), 0);
}

TEST_F(Progress, LevelsUnlockBuildingsAndFeatures) {
    // Enough for level 2, but not for level 3.
    backend->player.XP = 210;
    Start();
    const LevelMilestones& milestones = System<LevelMilestones>();
    EXPECT_EQ(user.Level, 2);
    EXPECT_FALSE(milestones.AreAllMilestonesClaimed());
    EXPECT_EQ(milestones.UnlockLevelOf(BuildingType::MARKETING), 3);
    EXPECT_EQ(milestones.UnlockLevelOf(BuildingType::STAFF), std::nullopt);
    EXPECT_EQ(milestones.GetDailyRacesUnlockPlayerLevelFromMilestone(), 4);
}

TEST_F(Progress, ABuildingOpensAtTheLastLevelThatNamesIt) {
    const std::string path = std::string("OfflineContents/") + NewLevelMilestonesContent::kContentType;
    // Level 7 stands before level 2 here; sorted by points it comes last and has to win.
    System<Resources>().Put(path, std::make_shared<const TextResource>(path, R"({
        "b": {"id": "Level 7", "pointsValue": 900, "level": 7, "buildings": [{"buildingName": "DRIVER"}]},
        "a": {"id": "Level 2", "pointsValue": 200, "level": 2, "buildings": [{"buildingName": "DRIVER"}]}})"));
    // Leaves the backend without documents, so that those put above are used.
    backend->documents = {};
    Start();
    EXPECT_EQ(System<LevelMilestones>().UnlockLevelOf(BuildingType::DRIVER), 7);
}

TEST(MilestoneRewards, ComeFromWhatTheDocumentLists) {
    const LogCapture log;
    World world;
    DatabaseService catalogue(std::make_shared<ItemLevelingService>(), std::make_shared<BundleService>());
    catalogue.BuildItemDataBase({{.ID = 1008, .ItemType = "Car", .ItemSubCategory = "Blue_print", .Gtcategory = 1}});
    // The document holds a lower-case name, an unknown building, a card with id 0 and unlocks of
    // its own; the last three must not show in the result.
    auto level = ParseJson<NewLevelMilestonesContent>(R"({"id": "Level 7", "level": 7, "softCurrency": 5,
        "buildings": [{"buildingName": "research"}, {"buildingName": "Castle"}], "cards": [{"itemId": 0}, {"itemId": 9}],
        "blueprints": [{"itemId": 1008}], "unlocks": {"tracks": ["Moon"]}, "tradingFeature": true})");
    GenerateRewards(level, catalogue);
    const NewProgressionUnlockContent unlocks{
        .buildings = {BuildingType::RESEARCH}, .blueprintCategories = {1}, .cardIDs = {9}, .tradingFeature = true};
    // Compared as written JSON, so that something left over, like the track, would show.
    EXPECT_EQ(ToJson(level.unlocks).Write(), ToJson(unlocks).Write());
    const NewProgressionConsumableContent consumable{.cardIDs = {1008, 9}, .softCurrency = 5};
    EXPECT_EQ(ToJson(level.consumable).Write(), ToJson(consumable).Write());
}

} // namespace
} // namespace torvane
