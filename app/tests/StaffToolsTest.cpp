/*
 * Uses the page for the game's makers as they would, from a running home. Each test opens the
 * page, presses one of its buttons and waits until the effect is over, be it a card, a change of
 * scene, a restart or a purchase.
 */
#include "app/tests/HomeFixture.h"
#include "cards/screens/CardCanvasController.h"
#include "core/scenes/ChangeScene.h"
#include "devtools/DebugPage.h"
#include "devtools/DebugStore.h"
#include "engine/device/Alerts.h"
#include "shop/rules/PurchaseManager.h"
#include "ui/common/home/MainMenuController.h"

namespace torvane {
namespace {

// What the makers of the game find on their page, at home.
class StaffTools : public HomeTest {};

TEST_F(StaffTools, ShowMadeUpPeopleWhomNobodyGets) {
    DebugPage::Open();
    const size_t cards = Player().Inventory.Items.size();
    for (const char* button : {"A made-up driver", "A made-up manager"}) {
        Press(button);
        Press("BigCard(Clone)/Cancel");
        // The card must be gone before the next button is pressed, as it would still lie over the
        // page.
        WaitUntil([this] { return !world.Find<CardCanvasController>(); }, "the end of the card");
    }
    EXPECT_EQ(Player().Inventory.Items.size(), cards);
}

TEST_F(StaffTools, LeadToACircuitWithoutARaceAndBack) {
    DebugPage::Open();
    The<Button>("To SaltHarbour").Click();
    // Both are asked, because a scene can be loaded while the change to it is still going on.
    WaitUntil([this] { return world.scenes.IsLoaded("SaltHarbour") && !System<ChangeScene>().IsLoading(); },
              "the circuit");
    world.AdvanceFor(3);
    DebugPage::Open();
    The<Button>("Back home").Click();
    WaitUntil([] { return FindSystem<MainMenuController>() && !System<ChangeScene>().IsLoading(); }, "the home", 30);
    world.AdvanceFor(3);
}

TEST_F(StaffTools, LetTheGameBeginAnew) {
    DebugPage::Open();
    The<Button>("Require a restart").Click();
    world.Advance(0.1);
    // With a single button, the press at index 0 below can only be the restart.
    EXPECT_THAT(System<Alerts>().Current()->buttons, testing::ElementsAre("RESTART")) << "there is no other way on";
    System<Alerts>().Press(0);
    // Waits for the old menu to go first; otherwise the next wait could be content with it before
    // the restart has begun.
    WaitUntil([] { return !FindSystem<MainMenuController>(); }, "the restart");
    WaitUntil([] { return FindSystem<MainMenuController>() && !System<ChangeScene>().IsLoading(); }, "the home", 30);
}

TEST_F(StaffTools, ListEveryProduct) {
    // Kept in a variable so that the task lives while the world advances and it does its work.
    const Task<> opening = System<PurchaseManager>().Initialize();
    world.AdvanceFor(1);
    DebugPage::Open();
    Press("Products");
    Press("com.vxm.torvane.300credits");
    // This is the whole balance and not the gain, so it also depends on what the fixture gives at
    // the start.
    WaitUntil([] { return Credits() == 1500; }, "the credits");
    Press("DebugStore(Clone)/Close");
    EXPECT_EQ(world.Find<DebugStore>(), nullptr);
}

} // namespace
} // namespace torvane
