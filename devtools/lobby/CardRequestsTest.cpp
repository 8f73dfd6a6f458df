/*
 * Works the page of card requests by its buttons as staff would, and checks texts, bar and card
 * count after each step. The steps build on one another: Give raises what Donate left at 2, and
 * Clear empties the page last.
 */
#include "devtools/lobby/CardRequests.h"
#include "ui/common/ScreenFixture.h"

namespace torvane {
namespace {

TEST_F(ScreenTest, CardRequestsTellWhatIsAskedForAndTakeNothing) {
    const auto card = player.Inventory.GetItemById(1014);
    CardRequestsController::Open();
    auto& page = The<CardRequestsController>("CardRequests(Clone)");
    // Removes the made-up requests of Open, so that the buttons meet just the two created below.
    page.ClearAll();
    const int32_t count = card->Count();
    page.CreateCardRequest("Comet", "8", card, 2);
    page.CreateCardRequest(user.username, user.PlayerId, card, 0);
    world.Advance(kFrame);
    const CardRequestController& asked = *page.FindRequest("8", 1014);
    EXPECT_EQ(asked.progress->text, "2/10");
    EXPECT_FALSE(page.FindRequest(user.PlayerId, 1014)->donate->IsActive()) << "nobody gives to himself";
    Press("Donate");
    EXPECT_FALSE(asked.donate->isInteractable);
    EXPECT_EQ(card->Count(), count) << "no cards change hands";
    Press("Give");
    EXPECT_EQ(asked.progress->text, "3/10");
    page.UpdateCardRequest("8", 1014, 10);
    EXPECT_EQ(asked.progressBar->fillAmount, 1);
    Press("Clear");
    EXPECT_FALSE(page.FindRequest("8", 1014));
}

} // namespace
} // namespace torvane
