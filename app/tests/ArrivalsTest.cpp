/*
 * Gives the player a finished building, a level, a pack, cash and a popup in one go, then checks
 * that their shows take turns. Playbill looks at the world at the end of a frame and records which
 * shows have begun and how many ran together. The test plays on with GoOn until the workshop
 * opens, then reads that record, so Playbill has to be there before the first reward is given.
 */
#include "app/tests/HomeFixture.h"
#include "cards/items/DatabaseService.h"
#include "cards/rules/PackQueue.h"
#include "cards/screens/PackOpeningPanel.h"
#include "core/events/EventService.h"
#include "engine/base/Contains.h"
#include "engine/base/FindIn.h"
#include "garage/screens/workshop/WorkshopUI.h"
#include "hq/screens/place/NewBuildingShow.h"
#include "player/money/EconomyService.h"
#include "player/progress/LevelMilestones.h"
#include "player/progress/LevelUpService.h"
#include "progression/rules/MilestoneClaims.h"
#include "progression/screens/celebrations/LevelUpScreen.h"
#include "ui/common/popups/PopupController.h"

namespace torvane {
namespace {

using testing::ElementsAre;

// Notes each show when it begins, and how many there have been at once.
class Playbill : public WorldSystem {
public:
    // A show has begun if it runs now and didn't run in the frame before. One that stops for a
    // frame and comes back is therefore noted twice.
    void EndFrame() override {
        const World& world = World::Current();
        std::vector<std::string> running;
        const auto look = [&](bool isRunning, const char* name) {
            if (isRunning) running.emplace_back(name);
        };
        const auto* building = world.Find<NewBuildingShow>();
        look(world.FindObject("Flying") != nullptr, "gain");
        look(world.Find<PackOpeningPanel>() != nullptr, "pack");
        // The component alone isn't enough here, the show must also be playing.
        look(building && building->IsPlaying(), "building");
        look(world.Find<LevelUpScreen>() != nullptr, "level");
        look(System<WorkshopUI>().IsOpen(), "cars");
        look(!System<PopupController>().OpenedPanel().empty(), "popup");
        for (const std::string& show : running) {
            if (!Contains(m_running, show)) begun.push_back(show);
        }
        // Counts the running shows, not the new ones: a level that begins while a pack is still
        // open gives 2.
        mostAtOnce = std::max(mostAtOnce, running.size());
        // Has to come last, since the loop above compares with the names of the frame before and
        // the line above needs the size.
        m_running = std::move(running);
    }

    std::vector<std::string> begun;
    size_t mostAtOnce = 0;

private:
    std::vector<std::string> m_running;
};

class Arrivals : public HomeTest {
protected:
    // As the player does who looks at each thing and leaves it again.
    void GoOn() {
        std::vector<std::string> controls{"LevelUp/Anywhere", "Stay", "LevelTrack/Close", "CancelButton"};
        // A Collect button bears the id of its milestone, so the names are put together anew at
        // each call from what can be claimed at that moment.
        for (const auto& level : System<LevelMilestones>().GetMilestones()) {
            if (System<MilestoneClaims>().CanClaim(level.id)) controls.push_back(level.id + "/Collect");
        }
        const auto* control = FindWhere(controls, [this](const std::string& each) { return CanPress(each); });
        // With nothing to press he taps the middle of the screen, so a call does one thing and
        // then lets a second pass.
        control ? Press(*control) : Tap(world.screen.Size() / 2);
        world.AdvanceFor(1);
    }
};

TEST_F(Arrivals, OfEverythingAtOnceHaveTheirTurns) {
    const auto& cars = System<DatabaseService>().GetAllCars();
    const auto car = *std::ranges::find_if(
        cars, [](const auto& each) { return !each->Inactive() && !System<GarageManager>().IsPurchased(each->Id()); });
    Press("Facilities");
    world.AdvanceFor(1);
    Playbill& playbill = System<Playbill>();

    auto& levels = System<LevelUpService>();
    // Adds just what is missing: with a mark of 500 and 420 XP in hand it would be 80.
    levels.AddXP(levels.PlayerLevelToXP(Player().User.Level) - Player().User.XP);
    EventService::Raise(OnBuildingFinished{BuildingType::FACTORY});
    Player().GiveCard(car->Id(), car->CardThreshold);
    System<PackQueue>().AddIndividualCardsToQueue({car->Id()});
    System<EconomyService>().AddCash(Currency::Cash(5000));
    System<PopupController>().AddPopupToQueue("QuitGameConfirmationPopup");
    System<PopupController>().OpenPopupQueue();
    // The limit of 60 turns lets a show that doesn't end fail the checks below instead of holding
    // up the test.
    for (int i = 0; i < 60 && !System<WorkshopUI>().IsOpen(); ++i) GoOn();
    world.AdvanceFor(5);
    // The popup also comes above the new building; the level brings something, too.
    const std::vector<std::string> first(playbill.begun.begin(), playbill.begun.begin() + 6);
    // The second gain means that the first had left the screen for at least one frame.
    EXPECT_THAT(first, ElementsAre("gain", "gain", "pack", "building", "popup", "level"));
    EXPECT_EQ(playbill.begun.back(), "cars");
    for (const char* once : {"building", "level", "popup", "cars"}) {
        EXPECT_EQ(std::ranges::count(playbill.begun, once), 1) << once;
    }
    // A 2 would mean that two shows had shared a frame, a 0 that none was seen.
    EXPECT_EQ(playbill.mostAtOnce, 1u);
}

} // namespace
} // namespace torvane
