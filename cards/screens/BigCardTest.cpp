/*
 * Plays the large card through a small home scene: a tile is given a card and tapped, CardScreens
 * opens the view, and the tests press its buttons. Results are read from the player's record, from
 * the visible buttons and from the events that Wishes collects. Time moves only when a test
 * advances the world, so states in the middle of an animation can be checked as well as its end.
 */
#include "cards/rules/CardUpgrade.h"
#include "cards/screens/CardEvents.h"
#include "cards/screens/CardScreens.h"
#include "cards/screens/ItemController.h"
#include "player/progress/LevelUpService.h"
#include "player/time/ActivitiesService.h"
#include "shop/rules/OfferPopups.h"
#include "ui/common/ScreenFixture.h"
#include "ui/common/popups/PopupStandIn.h"

namespace torvane {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

// Listens in place of the screens that would answer, and notes what was asked for.
struct Wishes : Tracked {
    Wishes() {
        System<EventService>().AddListener(*this, &Wishes::HearEquip);
        System<EventService>().AddListener(*this, &Wishes::HearClose);
    }
    void HearEquip(const OnEquipCardWanted& wish) {
        // A wish without a card is noted with id 0.
        equipped.push_back(std::tuple(wish.item ? wish.item->Id() : 0, wish.slot, wish.inSecondDepartment));
    }
    void HearClose(const OnBuildingCloseWanted&) { ++closings; }
    std::vector<std::tuple<int32_t, int32_t, bool>> equipped;
    int closings = 0;
};

class BigCards : public ScreenTest {
protected:
    BigCards() {
        Copy(Template("Home",
                      "<Object name='Home'><Canvas name='List'>"
                      "<Copy name='Tile' of='Prefabs/Cards/Tile' anchors='center'/></Canvas>"
                      "<CardScreens name='Screens' bigCard='Prefabs/Cards/BigCard'/></Object>"));
        // Departments get a level because equip buttons are offered only where the building level
        // is above 0.
        for (const BuildingType department :
             {BuildingType::CHASSIS, BuildingType::FIRST_DRIVER, BuildingType::SECOND_DRIVER}) {
            player.Buildings.SetBuildingLevel(department, 1);
        }
        user.SetCurrency(Currency::Cash(1000000));
    }
    void Tap(const std::shared_ptr<Item>& card) {
        The<ItemController>("Tile").SetItem(card);
        Press("Tile");
        // Gives the view time to open before a test looks for its buttons.
        world.AdvanceFor(0.4);
    }
    std::vector<std::string> Actions() const {
        std::vector<std::string> actions;
        // The order of these names is the order in which the expected lists have to be written.
        for (const char* name : {"Upgrade", "Equip", "EquipSecond", "Unequip"}) {
            if (world.FindObject(name)) actions.emplace_back(name);
        }
        return actions;
    }

    const Wishes wishes;
};

TEST_F(BigCards, OfferWhatCanBeDoneWithTheCard) {
    const auto used = player.GiveCard(2104, 1);
    // Lies in a slot from the start, so it is offered for exchange and removal.
    player.SwapItemFromSlot(nullptr, used, 4);
    // Comes straight from the database and never enters the inventory, so nothing may be offered
    // for it.
    const auto copy = System<DatabaseService>().GetItemFromDB(2114);
    struct Case {
        std::shared_ptr<Item> card;
        std::vector<std::string> actions;
    };
    for (const auto& [card, actions] : std::vector<Case>{{player.GiveCard(2100, 2), {"Upgrade", "Equip"}},
                                                         {used, {"Equip", "Unequip"}},
                                                         {player.GiveCard(4001), {"Equip", "EquipSecond"}},
                                                         {player.GiveCard(5801), {}},
                                                         {player.GiveCard(1016, 20), {}},
                                                         {copy, {}}}) {
        Tap(card);
        EXPECT_EQ(Actions(), actions) << card->Name();
        Press("Cancel");
    }
    // Neither a tile nor canEquip comes with this wish, so the view doesn't count the card as at
    // hand, although the player owns it.
    EventService::Raise(OnBigCardWanted{.item = player.GiveCard(2100)});
    world.AdvanceFor(0.4);
    EXPECT_THAT(Actions(), IsEmpty()) << "it is only looked at";
    Press("Cancel");
    const auto driver = player.GiveCard(4003);
    // The flag is set without placing him in a slot, which leaves the button visible but dead.
    driver->IsUsed = true;
    Tap(driver);
    EXPECT_FALSE(The<Button>("Unequip").isInteractable) << "somebody has to drive";
    Press("Cancel");
    Tap(player.GiveCard(4001));
    Press("EquipSecond");
    Tap(used);
    Press("Look");
    world.AdvanceFor(0.5);
    // Escape takes away the picture alone: the card beneath must still be there for the press on
    // Unequip.
    world.input.PressKey(Key::Escape);
    world.AdvanceFor(0.1);
    EXPECT_EQ(world.Find<SimpleCardCanvasController>(), nullptr);
    Press("Unequip");
    EXPECT_FALSE(used->IsUsed);
    Tap(used);
    Press("Equip");
    // Both wishes carry slot 0 because the tile has no slot of its own: its -1 is lifted to 0.
    EXPECT_THAT(wishes.equipped, ElementsAre(std::tuple(4001, 0, true), std::tuple(2104, 0, false)));
    world.Advance(kFrame);
    EXPECT_EQ(world.FindObject("Cancel"), nullptr);
}

TEST_F(BigCards, LeadFromAnEmptySlotToItsChooser) {
    auto& tile = The<ItemController>("Tile");
    tile.SlotID = 5;
    tile.SetLocked();
    Press("Tile");
    tile.SetNoCardYet();
    Press("Tile");
    // A single wish for two taps shows that the locked slot stayed silent, and 5 is the tile's own
    // slot handed through.
    EXPECT_THAT(wishes.equipped, ElementsAre(std::tuple(0, 5, false)));
    EXPECT_EQ(world.FindObject("Cancel"), nullptr);
}

TEST_F(BigCards, RaiseACardOnceForEachTap) {
    PopupStandIn<NotEnoughCurrency>::Provide();
    const auto card = player.GiveCard(2100, 40);
    // Read before the purchase, since the same question afterwards would be answered for the next
    // level.
    const int32_t price = CardUpgrade(*card).cost.Value;
    Tap(card);
    Press("Upgrade");
    EXPECT_EQ(card->Level, 2) << "it is his before anything is shown";
    EXPECT_TRUE(System<HomeStage>().IsTaken());
    // Taps on through 20 frames of the running show; the cash below must have gone down by one
    // price only.
    for (int i = 0; i < 20; ++i) {
        InterfaceAccess::Tap("Upgrade");
        world.Advance(kFrame);
    }
    EXPECT_EQ(user.GetCurrency(Currency::Type::Cash), 1000000 - price);
    // Longer than the show, which takes 0.5 s for the bar and 0.8 s for the flash.
    world.AdvanceFor(2);
    EXPECT_EQ(world.Find<BigCard>()->cardLevel->text, "2");
    EXPECT_FALSE(System<HomeStage>().IsTaken());

    // Enough copies again, so that money is the one thing missing.
    card->SetCount(card->CardThreshold);
    user.SetCurrency(Currency::Cash(0));
    Press("Cancel");
    Tap(card);
    Press("Upgrade");
    EXPECT_EQ(System<PopupController>().OpenedPanel(), "NotEnoughCurrency");
    EXPECT_EQ(card->Level, 2);
    // A refused purchase must give the stage back, or the home would stay held.
    EXPECT_FALSE(System<HomeStage>().IsTaken());
}

TEST_F(BigCards, TellSubscribersOfADayOfDoubleExperience) {
    const auto tell = [&] {
        Tap(player.GiveCard(2100, 40));
        const bool isTold = world.FindObject("DoubleXp") != nullptr;
        Press("Cancel");
        return isTold;
    };
    System<ActivitiesService>().IsDoubleXpDay = true;
    // The day alone isn't enough; the subscription has to come with it.
    EXPECT_FALSE(tell());
    user.hasPurchasedVipSubscriptionBool = true;
    EXPECT_TRUE(tell());
}

// Whoever closes the card in the middle of it has everything all the same.
TEST_F(BigCards, MakeRoomForANewLevelOfThePlayer) {
    const auto card = player.GiveCard(2100, 40);
    for (const bool isPatient : {true, false}) {
        const int32_t closings = wishes.closings;
        // One point short of the next level, so that the experience of one upgrade carries the
        // player over it.
        user.XP = System<LevelUpService>().PlayerLevelToXP(user.Level) - 1;
        Tap(card);
        Press("Upgrade");
        if (isPatient) {
            world.AdvanceFor(0.5);
            // In the middle of the show the level is already his, but the building isn't asked to
            // close yet.
            EXPECT_EQ(wishes.closings, closings);
            EXPECT_TRUE(System<HomeStage>().IsTaken());
            world.AdvanceFor(2);
        } else {
            Press("Cancel");
        }
        world.Advance(kFrame);
        EXPECT_EQ(world.FindObject("Cancel"), nullptr);
        // Exactly one more in either case, whether the show ran out or was cut off.
        EXPECT_EQ(wishes.closings, closings + 1);
        EXPECT_FALSE(System<HomeStage>().IsTaken());
    }
}

TEST_F(BigCards, TeachHowACardIsRaised) {
    const auto card = player.GiveCard(2100, 2);
    user.TutoState = TutorialState::HQ_GO_TO_INVENTORY;
    Tap(card);
    EXPECT_EQ(user.TutoState, TutorialState::HQ_CAN_UPGRADE_CARD);
    world.AdvanceFor(0.2);
    user.TutoState = TutorialState::HQ_UPGRADE_CARD;
    Press("Upgrade");
    world.AdvanceFor(2);
    // Nobody has pressed Cancel: in the lesson the view closes by itself and moves the tutorial
    // on.
    EXPECT_EQ(world.FindObject("Cancel"), nullptr);
    EXPECT_EQ(user.TutoState, TutorialState::HQ_EXIT_FACTORY);
    EXPECT_THAT(log.Texts(Log::Level::Error), IsEmpty());
}

} // namespace
} // namespace torvane
