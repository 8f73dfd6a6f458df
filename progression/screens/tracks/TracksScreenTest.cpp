/*
 * Plays through the tracks of levels and leagues as the player does: a test sets up the backend's
 * player, starts, raises a wish for a track and then presses or drags. Obstacle is expected to be
 * empty for what can be pressed. The backend is filled before Start, while later changes go
 * through the user. One test needs no track and reads the names of gifts straight from LookOf.
 */
#include "cards/screens/ProgressionItemController.h"
#include "core/events/EventService.h"
#include "engine/platform/Settings.h"
#include "hq/rules/CreationService.h"
#include "player/progress/CareerMemory.h"
#include "progression/rules/ProgressionRequests.h"
#include "progression/screens/tracks/MilestoneTrack.h"
#include "ui/common/ScreenFixture.h"
#include "ui/common/home/ShownResources.h"
#include "ui/common/popups/PopupController.h"

namespace torvane {
namespace {

class TracksScreen : public ScreenTest {
protected:
    // The prefab is copied only when no object named Tracks is found, so a test can open its
    // tracks repeatedly. The half second gives the wish time to take effect before anything is
    // pressed.
    void Open(EResourcesType type) {
        if (!world.FindObject("Tracks")) Show("<Copy name='Tracks' of='Prefabs/HQ/Tracks'/>");
        EventService::Raise(OnTrackWanted{type});
        world.AdvanceFor(0.5);
    }
    // Relies on FindAll leaving out inactive objects, since closing a track only deactivates it.
    bool IsOpen() const { return !world.FindAll<MilestoneTrack>().empty(); }
    bool IsBuilding(BuildingType type) const { return System<CreationService>().FindConstruction(type).has_value(); }
};

// With 300 XP two gifts wait, and they are taken from the higher level down. Each claim closes the
// track, which is why every round opens it again.
TEST_F(TracksScreen, LevelsAreCollectedByTapsBeforeThePlayerLeaves) {
    backend->player.XP = 300;
    Start();
    for (const char* level : {"Level 3", "Level 2"}) {
        Open(EResourcesType::XP);
        EXPECT_NE(Obstacle("Close"), "");
        Press(std::string(level) + "/Collect");
        EXPECT_FALSE(IsOpen());
    }
    EXPECT_TRUE(IsBuilding(BuildingType::DRIVER) && IsBuilding(BuildingType::MARKETING));
    Open(EResourcesType::XP);
    Press("Close");
    EXPECT_FALSE(IsOpen());
}

// Levels 1 to 12 are entered as reached, so that Level 13 alone waits and nothing else can keep
// the player on the track.
TEST_F(TracksScreen, AFailedClaimLocksNobodyIn) {
    backend->player.XP = 12900;
    for (int level = 1; level < 13; ++level) {
        backend->document.Part<CareerMemory>().ReachedMilestones.push_back("Level " + std::to_string(level));
    }
    Start();
    Open(EResourcesType::XP);
    // Set only once the track is open, so that the failure meets the claim and not the start.
    backend->failures = 1;
    Press("Level 13/Collect");
    world.AdvanceFor(2);
    EXPECT_EQ(Obstacle("Level 13/Collect"), "") << "it can be tried again";
    Press("Close");
    EXPECT_FALSE(IsOpen());
}

// The track opens at the first waiting gift, Level 2, although 15550 XP reaches far beyond it.
// After the drag has moved that row out of reach, the button has to lead back to it.
TEST_F(TracksScreen, TheRewardThatKeepsThePlayerIsBeforeHim) {
    backend->player.XP = 15550;
    Start();
    Open(EResourcesType::XP);
    EXPECT_EQ(Obstacle("Level 2/Collect"), "");
    Drag({400, 1000}, {0, -900});
    EXPECT_NE(Obstacle("Level 2/Collect"), "") << "he looks at what is still to come";
    Press("ToPlayerBelow");
    world.AdvanceFor(1);
    EXPECT_EQ(Obstacle("Level 2/Collect"), "");
}

TEST_F(TracksScreen, AFewNewLevelsAreAllInView) {
    world.screen.Resize({360, 640});
    backend->player.XP = 1000;
    Start();
    Open(EResourcesType::XP);
    const Rect title = world.FindObject("Title")->Get<Rectangle>()->ScreenRect();
    int waiting = 0;
    for (const TrackRow& row : *world.FindAll<MilestoneTrack>().front()) {
        if (!System<MilestoneClaims>().IsWaiting(row.id)) continue;
        ++waiting;
        const Rect place = world.FindObject(row.id)->Get<Rectangle>()->ScreenRect();
        EXPECT_LE(place.High().y, title.y) << row.id;
        EXPECT_EQ(Obstacle(row.id + "/Collect"), "");
    }
    // Without this count the test would also pass if the loop had skipped all rows.
    EXPECT_GT(waiting, 1);
}

TEST_F(TracksScreen, RowsNameAllThatTheirMilestoneBrings) {
    Start();
    NewMilestoneContent milestone;
    milestone.isConsumable = true;
    for (const auto& [reward, name] : std::vector<std::pair<NewProgressionConsumableContent, std::string>>{
             {{.softCurrency = 2000}, "2,000\u00A0<sprite name=CASH>"},
             {{.softCurrency = 2000, .hardCurrency = 5},
              "2,000\u00A0<sprite name=CASH> + 5\u00A0<sprite name=CREDITS>"},
             {{.boosters = {"SILVER"}, .hardCurrency = 5}, "Silver Pack + 5\u00A0<sprite name=CREDITS>"},
             {{.jokerCategories = {1, 1, 3}}, "GT3 ×2 + GTE"}}) {
        milestone.consumable = reward;
        EXPECT_EQ(LookOf(milestone).name, name);
    }
    // The consumable of the last round is still filled in, so this also shows that LookOf passes
    // over it once the flag is false.
    milestone.isConsumable = false;
    milestone.unlocks = {.buildings = {BuildingType::RESEARCH_TEAM}, .blueprintCategories = {1, 2}};
    EXPECT_EQ(LookOf(milestone).name, "GT3 + GT2") << "a building's first department comes with it";
}

TEST_F(TracksScreen, TheCardsOfReachedDivisionsAreCollected) {
    backend->player.SetLeaguePoints(90);
    Start();
    // Marks the leagues as explained. Otherwise their popup would come first, as in the next test,
    // where it has to be confirmed.
    System<Settings>().SetInt("LeagueProgressionAlreadyOpenned", 1);
    Open(EResourcesType::Cups);
    Press("Cards");
    world.AdvanceFor(1);
    const auto count = [this] { return world.FindAll<ProgressionItemController>().size(); };
    EXPECT_EQ(count(), System<LeagueMilestones>().RevealedCards().size());
    Press("Leave");
    EXPECT_TRUE(IsOpen());
    Press("L1D3/AllCards");
    world.AdvanceFor(1);
    EXPECT_EQ(count(), 11u) << "those of one that he hasn't reached";
}

TEST_F(TracksScreen, StepsOfTheLeaguePay) {
    backend->player.SetLeaguePoints(90);
    Start();
    const int32_t cash = user.GetCurrency(Currency::Type::Cash);
    Open(EResourcesType::Cups);
    Press("RankedLeaguePopup/Confirm");
    // Read before the press, because the claim closes the track to which the row belongs.
    const Vector3 gift = world.FindObject("L1D4_step1")->Get<MilestoneRow>()->GiftPlace();
    Press("L1D4_step1/Collect");
    EXPECT_EQ(System<ShownResources>().nextGainFrom, gift) << "from there the money flies to its balance";
    EXPECT_EQ(user.GetCurrency(Currency::Type::Cash), cash + 3000);
    EXPECT_FALSE(IsOpen());
    // The points fall from 90 to 20, yet the claimed step stays claimed, so the next goal is the
    // one after it.
    user.SetLeaguePoints(20);
    Open(EResourcesType::Cups);
    EXPECT_EQ(System<PopupController>().OpenedPanel(), "") << "the leagues are explained once";
    EXPECT_EQ(world.FindAll<NextGoal>().front()->title->text, "Bronze Pack") << "he has the money that comes before it";
}

} // namespace
} // namespace torvane
