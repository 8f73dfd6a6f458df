/*
 * Taps through the card draft popup on a screen fixture whose DrawBooster answers are written
 * beforehand, then checks credits, inventory and the opened panel. Offer sets what the next draw
 * returns, so it has to come before the opening or the tap that draws. Open also lets three
 * seconds pass, because the buttons don't respond while cards come and go.
 */
#include "backend/client/records/DrawBoosterResponse.h"
#include "cards/rules/CardDraft.h"
#include "cards/rules/DraftMemory.h"
#include "engine/ui/FirstLook.h"
#include "ui/common/ScreenFixture.h"
#include "ui/popups/CardDraftPopup.h"

namespace torvane {
namespace {

// One reroll costs 15 in these tests, so 25 are left after it.
constexpr int32_t kCredits = 40;

class Draft : public ScreenTest {
protected:
    Draft() {
        player.Part<DraftMemory>().OpenCardDraft = 1;
        user.SetCurrency(Currency::Credits(kCredits));
        Offer({2100, 4003, 5801});
    }

    void Offer(std::vector<int32_t> cards) {
        backend->answers["DrawBooster"] = ToJson(DrawBoosterResponse{.DrawnItems = std::move(cards)}).Write();
    }
    void Open() {
        System<PopupController>().Open("CardDraftPopup");
        world.AdvanceFor(3);
    }
    int32_t Credits() const { return user.GetCurrency(Currency::Type::Credits); }
    int32_t CountOf(int32_t id) const {
        const auto card = player.Inventory.GetItemById(id);
        return card ? card->Count() : 0;
    }
};

TEST_F(Draft, GivesOneCard) {
    const int32_t before = CountOf(4003);
    Open();
    // The second tap has to give nothing, hence before + 1 below.
    Tap("Collect");
    Tap("Collect");
    world.AdvanceFor(4);
    EXPECT_EQ(CountOf(4003), before + 1) << "the middle one was chosen for him";
    EXPECT_FALSE(CardDraft::IsOpen());
    EXPECT_EQ(System<PopupController>().OpenedPanel(), "");
}

TEST_F(Draft, OtherCardsArePaidOnceTheyHaveCome) {
    Open();
    Offer({2101, 2102, 2103});
    Tap("Reroll");
    Tap("Reroll");
    world.AdvanceFor(4);
    EXPECT_EQ(Credits(), kCredits - 15);

    // An answer without cards: the price isn't taken and the cards of the last draw return, so
    // Collect gives their middle one, 2102.
    backend->answers["DrawBooster"] = "null";
    Tap("Reroll");
    world.AdvanceFor(4);
    EXPECT_EQ(Credits(), kCredits - 15) << "the old ones are back";
    Tap("Collect");
    EXPECT_TRUE(player.Inventory.HasItem(2102));
}

// He taps on where he has tapped before, however fast.
TEST_F(Draft, WaitsUntilHeHasSeenTheCards) {
    System<PopupController>().Open("CardDraftPopup");
    for (const char* button : {"Collect", "Reroll"}) {
        for (int tap = 0; tap < 40; ++tap) {
            Tap(button);
            // The pauses grow from 0 to 0.38 seconds and then start over, 7.6 seconds in all for a
            // button, so the taps fall on many different moments.
            world.AdvanceFor(0.02 * (tap % 20), kFrame);
        }
        EXPECT_TRUE(CardDraft::IsOpen());
        world.AdvanceFor(FirstLook::kSeconds, kFrame);
    }
    EXPECT_EQ(Credits(), kCredits - 15) << "he has asked for other cards once";
}

TEST_F(Draft, KeepsWhatWasPaidForUntilACardIsTaken) {
    Open();
    Offer({2101, 2102, 2103});
    Tap("Reroll");
    world.AdvanceFor(4);
    Start();
    // This offer must not be drawn. The cards already paid for outlast the new start, so Collect
    // gives 2102 and no second price is taken.
    Offer({5000, 5001, 5002});
    System<PopupController>().ExitPopup();
    Open();
    EXPECT_EQ(Credits(), kCredits - 15);
    Tap("Collect");
    EXPECT_TRUE(player.Inventory.HasItem(2102));
    EXPECT_TRUE(CardDraft::Cards().empty());
}

TEST_F(Draft, TheThirdCardAsksForAnAdvert) {
    Open();
    Tap("Card3");
    Tap("Card3");
    Tap("Collect");
    // The third card of the offer, not the middle one, 4003, which is chosen at first.
    EXPECT_TRUE(player.Inventory.HasItem(5801));
    EXPECT_EQ(world.Find<CardDraftPopup>()->mainCard->cardLevel->text, "1") << "it is his now";
}

TEST_F(Draft, StaysOpenWhereNoCardsCome) {
    backend->answers["DrawBooster"] = "null";
    Open();
    EXPECT_EQ(System<PopupController>().OpenedPanel(), "CardDraftPopup");
    Tap("Collect");
    EXPECT_EQ(System<PopupController>().OpenedPanel(), "");
    // Collect closed the popup without giving a card, so the draft is still there for another
    // time.
    EXPECT_TRUE(CardDraft::IsOpen());
}

} // namespace
} // namespace torvane
