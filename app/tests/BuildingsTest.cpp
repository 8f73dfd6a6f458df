/*
 * Plays a player's visits to his buildings: he buys slots, chooses, swaps and carries cards, and
 * meets popups, gauges and signs on the way. Tests go in through Enter, act on the slots of a
 * department and come out through Leave. They compare the screen with the rules behind it,
 * DepartmentSlots, DepartmentStats and the inventory. Locks and the cards' IsUsed marks decide
 * what a slot offers, so many tests set them before they enter.
 */
#include "app/tests/HomeFixture.h"
#include "app/tests/WithoutShop.h"
#include "cards/items/CarInventory.h"
#include "core/events/EventService.h"
#include "core/scenes/SceneEvents.h"
#include "engine/base/EnumNames.h"
#include "engine/platform/Settings.h"
#include "engine/scene/Template.h"
#include "engine/scene/view/Camera.h"
#include "engine/ui/FirstLook.h"
#include "engine/ui/Label.h"
#include "hq/rules/CardLists.h"
#include "hq/rules/DepartmentSlots.h"
#include "hq/rules/DepartmentStats.h"
#include "hq/screens/building/BuildingUIController.h"
#include "hq/screens/building/DropZone.h"
#include "hq/screens/place/BuildingBillboard.h"
#include "hq/screens/place/BuildingVisit.h"
#include "player/cards/GarageMemory.h"
#include "race/entry/rules/RaceEntry.h"
#include "race/model/TransferStats.h"
#include "ui/common/OnboardingGuide.h"
#include "ui/common/home/BottomPanelController.h"
#include "ui/common/home/MainMenuController.h"
#include "ui/common/popups/PopupController.h"

#include <set>

namespace torvane {
namespace {

using enum BuildingType;
using testing::IsEmpty;

// The player stands before his buildings. He has been in all of them before.
class Buildings : public HomeTest {
protected:
    Buildings() { StandBefore(); }

    // Also used after random play, to bring him back to where the tests begin.
    void StandBefore() {
        EventService::Raise(OnBuildingTapped{});
        world.Advance(kFrame);
    }
    // Asks the visit directly instead of tapping the building. The second after the screen's
    // arrival lets it settle before something is pressed.
    void Enter(BuildingType building) {
        System<BuildingVisit>().EnterBuilding(building);
        WaitUntil([this] { return IsOpen(); }, "the building's screen");
        world.AdvanceFor(1);
    }
    // Waits for the visit itself to be closed, not just for the screen to go, so that the next
    // Enter begins from a finished visit.
    void Leave() {
        Press("CancelButton");
        WaitUntil([] { return System<BuildingVisit>().IsClosed(); }, "the way out");
    }
    bool IsOpen() const { return world.Find<BuildingUIController>() != nullptr; }
    // Needs an open building, as the pointer is followed without a check; IsOpen tells.
    BuildingUIController& Screen() const { return *world.Find<BuildingUIController>(); }
    // Places count from 0 while the names of the slots count from 1: place 1 of CHASSIS is
    // ChassisDepartment/Slot2. A place past the last one throws.
    SlotController::State StateOf(BuildingType department, size_t place) const {
        return Screen().FindSlot(*slots.SlotsOf(department).at(place))->GetState();
    }
    void TapSlot(const DepartmentSlot& slot) {
        // He sees it first.
        world.AdvanceFor(FirstLook::kSeconds, kFrame);
        Tap(Screen().FindSlot(slot)->Object().Get<Rectangle>()->ScreenRect().Center());
    }
    // With the card that the chooser offers first.
    std::shared_ptr<Item> ChooseFor(const DepartmentSlot& slot) {
        // The answer is read from the rules, not from the screen, and is null if the press has put
        // nothing into the slot. The frame in between lets the press take effect.
        Press("CardChooser/Equip");
        world.Advance(kFrame);
        return slots.CardIn(slot);
    }
    // The bars show what the player's team brings to its next race.
    void ExpectWhatRacesRead() const {
        // Takes the way of a race: the team is made for it, and its cards are built anew from id,
        // level and slot. Whatever got lost on that way would show as a difference from the bars,
        // which are worked out from the player's own cards.
        const auto car = Player().Inventory.GetEquippedCar();
        const PlayerModel team = MakePlayerModel(*car);
        ItemList cards;
        for (const RacePlayerUpgrade& card : team.Upgrades) {
            // The database takes the level less one, so a card of level 3 is asked for with 2.
            cards.push_back(System<DatabaseService>().GetNewItemFromDB(card.UpgradeId, card.Level - 1, card.Slot));
        }
        const auto expect = [](BuildingType type, const std::array<float, 4>& values) {
            const auto& bars = DepartmentStats::Of(type).bars;
            // Bars hold rounded figures, so the race's values are rounded the same way first. They
            // are matched by position, which is why the lists below have to keep the order of the
            // bars.
            for (size_t i = 0; i < values.size(); ++i) EXPECT_EQ(bars[i].value, RoundUpStat(values[i])) << bars[i].stat;
        };
        const auto racing = CarInventory::BuildCarStats(*car, cards);
        // The car's values are compared as they are, without RoundUpStat.
        for (const auto& [i, value] : {std::pair(0, racing.acceleration), std::pair(1, racing.reliability),
                                       std::pair(2, racing.topSpeed), std::pair(3, racing.handling)}) {
            EXPECT_EQ(DepartmentStats::Of(FACTORY).bars.at(i).value, value);
        }
        for (const BuildingType type : {FIRST_DRIVER, SECOND_DRIVER}) {
            const auto driver = slots.CardIn(*slots.SeatOf(type));
            const auto skills = *TransferDriverStats::GenerateDriverStats(driver.get(), cards, 1);
            expect(type, {skills.Velocity, skills.Overtaking, skills.Defending, skills.TireManagement});
        }
        const TransferCrewStats crew(cards);
        expect(RACING_CREW, {crew.PitstopReduction, crew.CarSetup, crew.DataAccuracy, crew.Meteorology});
    }

    const DepartmentSlots& slots = System<DepartmentSlots>();
};

TEST_F(Buildings, AreEnteredByEachOfTheirDepartments) {
    // Two types can share a panel: FACTORY and ENGINE both open FactoryPanel, and the title tells
    // which of them was asked for.
    for (const auto& [type, panel, title] :
         std::vector<std::tuple<BuildingType, const char*, const char*>>{{FACTORY, "FactoryPanel", "Factory"},
                                                                         {ENGINE, "FactoryPanel", "Engine"},
                                                                         {TRAINING, "DriversPanel", "Training"}}) {
        Enter(type);
        EXPECT_TRUE(world.FindObject(panel)) << title;
        EXPECT_EQ(Screen().buildingTitleText->text, title);
        // The open screen holds back saves and keeps the scene's cameras off. Both holds must end
        // with the visit, or they would outlast the screen that needs them.
        EXPECT_TRUE(Player().IsScreenHoldingSaves());
        EXPECT_TRUE(SceneCamerasOff::IsHeld());
        Leave();
        EXPECT_FALSE(IsOpen());
        EXPECT_FALSE(Player().IsScreenHoldingSaves());
        EXPECT_FALSE(SceneCamerasOff::IsHeld());
    }
}

TEST_F(Buildings, SellTheirSlots) {
    auto& locks = Player().BuildingSlots.at(FACTORY);
    // 1 is a locked slot, 0 an open one. The list is the player's own, held by reference, so the
    // purchase shows in it below.
    locks = std::vector<int32_t>(locks.size(), 1);
    const int32_t price = Player().BuildingSlotPrices.at(FACTORY).at(1).Value;
    // One short of the price must be refused. Later exactly the price is enough and leaves 0.
    Player().User.SetCurrency(Currency::Cash(price - 1));
    Enter(FACTORY);
    Press("ChassisDepartment/Slot2");
    Press("UnlockSlot/Confirm");
    EXPECT_EQ(Popup(), "NotEnoughCurrency");
    System<PopupController>().ClosePopup();

    Player().User.SetCurrency(Currency::Cash(price));
    Press("ChassisDepartment/Slot2");
    Press("UnlockSlot/Confirm");
    world.Advance(kFrame);
    EXPECT_THAT(Popup(), IsEmpty());
    EXPECT_EQ(locks.at(1), 0);
    EXPECT_EQ(Cash(), 0);
    // Buying opens the slot but puts no card into it.
    EXPECT_EQ(StateOf(CHASSIS, 1), SlotController::State::Empty);
}

TEST_F(Buildings, WarnWhoeverWouldPayForAnEmptySlot) {
    constexpr int32_t kSteering = 2120;
    auto& locks = Player().BuildingSlots.at(FACTORY);
    locks = std::vector<int32_t>(locks.size(), 1);
    // With each card that fits Slot3 marked as used, nothing would be left to put into it. That is
    // what the note warns about.
    for (const auto& card : CardLists::ForSlot(*slots.SlotsOf(CHASSIS).at(2))) card->IsUsed = true;
    Enter(FACTORY);
    Press("ChassisDepartment/Slot3");
    EXPECT_TRUE(world.FindObject("Note"));
    Press("UnlockSlot/Decline");

    // One free card is enough to make the note go away. The mark is taken off explicitly, since
    // the card may be among those marked above.
    Player().GiveCard(kSteering)->IsUsed = false;
    Press("ChassisDepartment/Slot3");
    EXPECT_FALSE(world.FindObject("Note"));
}

TEST_F(Buildings, HaveGaugesThatLeadToAFreeSlotOrToTheShop) {
    // The same presses are made twice and have to lead to different places: to the chooser while a
    // free card can fill a slot, to the shop when none can.
    const auto follow = [this] {
        Press("Facilities");
        Press("FactoryGauge");
        Press("BuildingProgressionPopup/Confirm");
    };
    follow();
    Await("CardChooser/Equip");
    System<BuildingVisit>().LeaveBuilding();
    world.AdvanceFor(1);

    // With each card in use there is nothing to equip, whatever slots are open.
    for (const auto& card : Player().Inventory.Items) card->IsUsed = true;
    follow();
    EXPECT_EQ(System<MainMenuController>().OpenedPanel(), PanelTag::SHOP);
}

TEST_F(Buildings, TellOnceWhatTheyAreFor) {
    // 0 makes the panel's introduction new again, for the fixture's player has seen it.
    System<Settings>().SetInt("Panel_Marketing_seen", 0);
    Enter(MARKETING);
    EXPECT_EQ(Popup(), "Panel_Marketing");
    // This press may close the popup and nothing else. Only the one at the end, with no popup in
    // its way, closes the building.
    PressBack();
    world.AdvanceFor(0.5);
    EXPECT_THAT(Popup(), IsEmpty());
    EXPECT_TRUE(IsOpen()) << "the key was the popup's";
    Leave();
    // The first visit must have marked the introduction as seen, so this one begins without it.
    Enter(MARKETING);
    EXPECT_THAT(Popup(), IsEmpty());
    PressBack();
    world.AdvanceFor(1);
    EXPECT_FALSE(IsOpen());
}

TEST_F(Buildings, LeadTheFirstWeatherExpertToHisSlot) {
    const OnboardingGuide& guide = System<OnboardingGuide>();
    for (const char* news : {"Panel_RacingCrew_seen", "WeatherCardIntroducedInBuilding"})
        System<Settings>().SetInt(news, 0);
    // The first visit expects the introduction. The second has an empty name, for which *popup is
    // 0, so it skips the lesson and just checks that nothing comes again.
    for (const char* popup : {"Panel_RacingCrew", ""}) {
        Enter(RACING_CREW);
        EXPECT_EQ(Popup(), popup);
        EXPECT_EQ(guide.IsLifting(), *popup != 0) << "once";
        if (*popup) {
            PressBack();
            world.AdvanceFor(1);
            EXPECT_EQ(Popup(), "WeatherCondition");
            PressBack();
            world.AdvanceFor(1);
            Press("Tutorial_MeteorologistSlot");
            // The guide holds the slot up from the introduction on, and pressing the slot must end
            // that.
            EXPECT_FALSE(guide.IsLifting());
            // The lesson's slot is the last of the crew. Looking there for the card shows that the
            // guide has led to the right one.
            const auto expert = ChooseFor(*slots.SlotsOf(PITLANE_CREW).back());
            EXPECT_EQ(expert->ItemSubCategory(), Subcategory::METEOROLOGIST);
        }
        Leave();
    }
}

TEST_F(Buildings, TakeTheDriversToTheWorkshop) {
    Enter(DRIVER);
    Press("FirstDriver/Change");
    world.AdvanceFor(1);
    // A change of driver is made elsewhere: the press has to close the building and lead to the
    // scene below.
    EXPECT_FALSE(IsOpen());
    EXPECT_EQ(world.scenes.Active().Name(), "Garage_HQ");
}

TEST_F(Buildings, HaveASlotForEachCardThatWorks) {
    Player().User.SetCurrency(Currency::Cash(10'000'000));
    for (const TimedEvent& job : System<TimedJobs>().GetTimedEvents("")) System<TimedJobs>().ClearEvent(job);
    for (const BuildingType building : {FACTORY, DRIVER, RACING_CREW, MARKETING, RESEARCH}) {
        // Locks each slot, so that the loop has to buy it first; the cash above is meant to last
        // for the five buildings.
        std::ranges::fill(Player().BuildingSlots.at(building), 1);
        Enter(building);
        // Takes a slot through its whole use: bought, filled, given another card, emptied and
        // filled again. It has to end with a card in it, because the checks after the loops count
        // on full slots.
        for (const DepartmentSlot* slot : slots.SlotsOf(building)) {
            // The same lines run for many slots, and this tells in a failure which one it was.
            SCOPED_TRACE(std::string(EnumName(building)) + std::to_string(slot->number));
            TapSlot(*slot);
            Press("UnlockSlot/Confirm");
            world.Advance(kFrame);
            TapSlot(*slot);
            const auto first = ChooseFor(*slot);
            ASSERT_TRUE(first);

            TapSlot(*slot);
            // A tap on a filled slot doesn't open the chooser at once but offers Equip and
            // Unequip, hence the extra press.
            Press("Equip");
            const auto second = ChooseFor(*slot);
            // The card already at work here must not be the chooser's first offer, and once
            // replaced it has to be free for other slots.
            EXPECT_NE(second, first);
            EXPECT_FALSE(first->IsUsed);

            TapSlot(*slot);
            Press("Unequip");
            world.Advance(kFrame);
            EXPECT_FALSE(slots.CardIn(*slot));
            EXPECT_FALSE(second->IsUsed);
            TapSlot(*slot);
            ChooseFor(*slot);
        }
        Leave();
    }
    std::set<const DepartmentSlot*> taken;
    for (const auto& card : Player().Inventory.GetEquippedItemsWithoutAnyCar()) {
        // The insertion fails for a slot that is already in the set, so two cards that claim the
        // same slot are found.
        EXPECT_TRUE(taken.insert(slots.SlotOf(*card)).second) << card->Name();
    }
    // Comes last, when the slots are full and their cards count towards the figures that are
    // compared.
    ExpectWhatRacesRead();
}

TEST_F(Buildings, OfferWhatTheChosenSlotTakes) {
    auto& locks = Player().BuildingSlots.at(FACTORY);
    std::ranges::fill(locks, 0);
    // Locks just the last slot of the factory, which is Slot4 in the chooser below.
    locks.back() = 1;
    Enter(FACTORY);
    Screen().ChooseCardFor(*slots.SlotsOf(AERODYNAMICS).front());
    // The press on the locked slot must change nothing. The next one moves the choice to Slot3,
    // which is place 2, and its card has to be a diffuser although the chooser was opened for the
    // first slot.
    Press("CardChooser/Slot4");
    Press("CardChooser/Slot3");
    const auto card = ChooseFor(*slots.SlotsOf(AERODYNAMICS).at(2));
    ASSERT_TRUE(card) << "a locked slot can't be chosen, another one can";
    EXPECT_EQ(card->ItemSubCategory(), Subcategory::DIFFUSER);
    EXPECT_FALSE(world.FindObject("CardChooser"));

    Screen().ChooseCardFor(*slots.SlotsOf(AERODYNAMICS).front());
    PressBack();
    EXPECT_FALSE(world.FindObject("CardChooser"));
    world.AdvanceFor(1);
    EXPECT_TRUE(IsOpen()) << "one key closes one thing";
}

// From the list to a slot, on to another one and down to rest; then wherever chance has it, with the way out in
// between.
TEST_F(Buildings, TakeCardsThatAreCarriedToTheirSlots) {
    // A whole drag in one go, for the first turn. Later turns move the finger step by step, to be
    // able to press back on the way.
    const auto carry = [&](Vector2 from, Vector2 to) {
        Drag(from, to - from);
        world.AdvanceFor(0.2);
    };
    // Near the lower edge of the screen, where a card that is let go lands in no slot.
    const Vector2 rest{world.screen.Size().x / 2, world.screen.Size().y * 0.1f};
    Random random(3);
    for (const BuildingType building : {FACTORY, RACING_CREW, DRIVER, MARKETING, RESEARCH}) {
        SCOPED_TRACE(EnumName(building));
        std::ranges::fill(Player().BuildingSlots.at(building), 0);
        Enter(building);
        const DepartmentSlots::Slots all = slots.SlotsOf(building);
        for (int turn = 0; turn < 15; ++turn) {
            // A back key in the turn before may have closed the chooser or the whole building, so
            // each turn opens again what is missing.
            if (!IsOpen()) Enter(building);
            if (!world.Find<BuildingItemSwapper>()) Screen().ChooseCardFor(*random.Pick(all));
            world.AdvanceFor(0.5);
            const auto& chooser = *world.Find<BuildingItemSwapper>();
            // Rest is in the list from the start, so there is a place to pick even if no slot is
            // shown.
            std::vector<Vector2> places{rest};
            for (const auto& slot : chooser.slots) {
                if (slot->Object().IsActive()) places.push_back(PlaceOf(*slot));
            }
            const ItemController* middle = chooser.coverFlow->HighlightedInventoryCard();
            // Without a card in the middle of the list even the first turn is left to chance.
            if (turn == 0 && middle) {
                const std::shared_ptr<Item> card = middle->GetItem();
                const auto takesIt = [&](const auto& slot) { return slots.Takes(slot->Slot(), *card); };
                // Relies on the chooser having a slot for the card it shows, as the result is
                // followed without a check.
                const SlotController& slot = **std::ranges::find_if(chooser.slots, takesIt);
                carry(PlaceOf(*middle), PlaceOf(slot));
                EXPECT_EQ(slots.CardIn(slot.Slot()), card);
                carry(PlaceOf(slot), rest);
                // Put down at rest, a card becomes free, so both sides are false. For a driver
                // both are true, because he keeps his seat.
                EXPECT_EQ(card->IsUsed, card->ItemSubCategory() == Subcategory::DRIVER) << "nobody leaves a seat empty";
                continue;
            }
            const Vector2 from = middle && random.Range(0, 2) == 0 ? PlaceOf(*middle) : random.Pick(places);
            // Start and end can be the same place; the way is then zero and the drag a mere tap.
            const Vector2 way = random.Pick(places) - from;
            world.input.Press(from);
            world.Advance(kFrame);
            for (const float share : {0.2f, 0.6f, 1.0f}) {
                world.input.Move(from + way * share);
                world.Advance(kFrame);
                // The key can come while a card is in the air, which may close the screen under
                // it.
                if (random.Range(0, 12) == 0) PressBack();
            }
            world.input.Release(from + way);
            world.AdvanceFor(0.5);
            // However the turn went, after the release no card may still be carried, and the copy
            // that follows the finger must be gone.
            EXPECT_EQ(Draggable::Carried(), nullptr);
            EXPECT_EQ(world.FindObject("CardHolder(Clone)"), nullptr);
        }
        // It can take more than one key, as the chooser closes before the building.
        while (IsOpen()) {
            PressBack();
            world.AdvanceFor(1);
        }
        std::set<std::shared_ptr<Item>> working;
        for (const DepartmentSlot* slot : all) {
            const auto card = slots.CardIn(*slot);
            if (!card) continue;
            // Chance may have moved cards anywhere, but each one must suit its slot, and none may
            // work in two slots at once.
            EXPECT_TRUE(slot->filters.MatchesFilters(*card));
            EXPECT_TRUE(working.insert(card).second) << card->Name();
        }
    }
}

TEST_F(Buildings, PromiseWhatACarriedCardThenChanges) {
    std::ranges::fill(Player().BuildingSlots.at(MARKETING), 0);
    const auto sponsors = Player().Inventory.GetItems(InventoryItem::MARKETING, Subcategory::SPONSOR);
    // Fills the first slot, so that there is a card to carry to the second.
    System<DepartmentSlots>().Equip(*slots.SlotsOf(SPONSOR).front(), sponsors.front());
    // Carries a card from one place to another, reads the bonus promised while it hovers over its
    // goal, then lets go and compares that with the real change. A sum of 40 that becomes 46 needs
    // the promise "+6".
    const auto expect = [this](BuildingType sums, const Component& from, const Component& to) {
        const auto sum = [sums] { return DepartmentStats::Of(sums).bars.front().value; };
        const int32_t before = sum();
        const Vector2 start = PlaceOf(from);
        const Vector2 end = PlaceOf(to);
        world.input.Press(start);
        // The goal comes twice, so the finger rests there for one more frame before the promise is
        // read.
        for (const float share : {0.0f, 0.5f, 1.0f, 1.0f}) {
            world.input.Move(start + (end - start) * share);
            world.Advance(kFrame);
        }
        const auto& bars = world.Find<BuildingItemSwapper>()->statControllers.front()->statBars;
        // A copy, taken while the card is still carried: the release changes the figures and with
        // them the bar.
        const std::string promised = bars.front()->bonusValue->text;
        EXPECT_FALSE(Named("CardHolder(Clone)").IsBelow(from.Object())) << "it would be as pale as its place";
        world.input.Release(end);
        world.AdvanceFor(1);
        EXPECT_EQ(promised, "+" + std::to_string(sum() - before)) << from.Object().Name();
    };
    Enter(MARKETING);
    Screen().ChooseCardFor(*slots.SlotsOf(SPONSOR).front());
    world.AdvanceFor(1);
    const BuildingItemSwapper& chooser = *world.Find<BuildingItemSwapper>();
    expect(MARKETING, *chooser.slots[0], *chooser.slots[1]);
    PressBack();
    Leave();

    Enter(DRIVER);
    Screen().ChooseCardFor(*slots.SeatOf(FIRST_DRIVER));
    world.AdvanceFor(1);
    // The first move brings a card from the list, the second goes from slot to slot and finds its
    // goal filled by the first.
    expect(FIRST_DRIVER, *chooser.coverFlow->HighlightedInventoryCard(), *chooser.slots[1]);
    expect(FIRST_DRIVER, *chooser.slots[0], *chooser.slots[1]);
}

TEST_F(Buildings, TellWhenTheCarHasAllThatItCanGet) {
    Enter(FACTORY);
    const DepartmentSlot& slot = *slots.SlotsOf(CHASSIS).front();
    const auto card = Player().Inventory.GetItems(InventoryItem::CHASSIS, Subcategory::SUSPENSION).front();
    // Set before the card is equipped, so that this one card takes the car to its limit at the
    // moment it goes into the slot.
    card->ItemStats = {{"ACCELERATION", 1000}};
    System<DepartmentSlots>().Equip(slot, card);
    world.AdvanceFor(0.1);
    EXPECT_EQ(Popup(), "PIMaxPopup");
}

TEST_F(Buildings, LieBehindTheListOfAllCards) {
    Press("Facilities");
    Press("AllCards");
    world.AdvanceFor(0.2);
    const auto tiles = world.FindAll<ItemController>();
    // Goes by the id of the tile's card, so it works for cards that the player doesn't have, too.
    const auto isOwned = [&](const ItemController* tile) { return Player().Inventory.HasItem(tile->GetItem()->Id()); };
    EXPECT_THAT(tiles, testing::SizeIs(testing::AllOf(testing::Gt(8u), testing::Lt(40u)))) << "only those in view";
    EXPECT_TRUE(std::ranges::all_of(tiles, isOwned));
    Press("MissingButton");
    world.AdvanceFor(0.2);
    // The tiles are looked up again, since those found before belong to the other tab.
    EXPECT_TRUE(std::ranges::none_of(world.FindAll<ItemController>(), isOwned));
    PressBack();
    EXPECT_FALSE(world.FindObject("CardInventory"));
    EXPECT_THAT(Popup(), IsEmpty()) << "the key was the list's";

    Press("AllCards");
    Press("Header/Go");
    WaitUntil([this] { return IsOpen(); }, "the way into the building");
    EXPECT_EQ(Screen().LastOpenedBuilding(), DRIVER);

    Leave();
    Press("AllCards");
    world.AdvanceFor(0.2);
    EXPECT_TRUE(std::ranges::none_of(world.FindAll<ItemController>(), isOwned)) << "the tab that he chose last";
    // Goes back to the player's own cards, as the next steps equip one of them.
    Press("OwnedButton");
    world.AdvanceFor(0.2);
    Tap(world.FindAll<ItemController>().front()->Object().Get<Rectangle>()->ScreenRect().Center());
    Press("BigCard(Clone)/Equip");
    WaitUntil([this] { return IsOpen(); }, "the way to the card's slot");
    // The way from the big card goes past the building's screen right to the chooser, and the list
    // has to close behind it.
    EXPECT_TRUE(world.FindObject("CardChooser"));
    EXPECT_FALSE(world.FindObject("CardInventory"));
}

// The camera flies close to the buildings of a player who does nothing.
TEST_F(Buildings, HaveNoSignsOverTheTeamsFigures) {
    Press("Facilities");
    const Rect gauge = world.FindObject("ResearchGauge")->Get<Rectangle>()->ScreenRect();
    int hidden = 0;
    for (int second = 0; second < 60; ++second) {
        world.AdvanceFor(1);
        for (const BuildingBillboard* sign : world.FindAll<BuildingBillboard>()) {
            // A sign whose upper edge doesn't reach above gauge.y covers no figure and may stay as
            // it is.
            if (sign->display->ScreenRect().High().y <= gauge.y) continue;
            // Less than full is enough, since a sign may still be fading when the second is over.
            EXPECT_LT(sign->cg->alpha, 1) << EnumName(sign->buildingType);
            ++hidden;
        }
    }
    // Without this the test would also pass if no sign ever came near the gauges.
    EXPECT_GT(hidden, 0);
}

// Lessons open the place after the signs' turn in a frame.
TEST_F(Buildings, HaveNoSignsWithoutNames) {
    // Called directly and with no frame after it, so the signs are seen before their first turn.
    // Until they have their names they must be invisible.
    System<BottomPanelController>().OnFacilitiesClicked();
    const std::vector<BuildingBillboard*> signs = world.FindAll<BuildingBillboard>();
    for (const BuildingBillboard* sign : signs) EXPECT_EQ(sign->cg->alpha, 0) << EnumName(sign->buildingType);
    world.AdvanceFor(0.3);
    // The same signs as before, now after their turn: fully visible and with a name.
    for (const BuildingBillboard* sign : signs) {
        EXPECT_EQ(sign->cg->alpha, 1) << EnumName(sign->buildingType);
        EXPECT_FALSE(sign->title->text.empty());
    }
}

TEST_F(Buildings, StandWhateverThePlayerDoes) {
    for (const BuildingType building : {FACTORY, DRIVER, RACING_CREW, MARKETING}) {
        CloseShop();
        Enter(building);
        PlayAtRandom(static_cast<int32_t>(building), 60);
        // Some ways lead to races and other places, and a joker to its car.
        Player().Part<GarageMemory>().JokersPerCarCategory.clear();
        // Random play may end in another scene, with packs to open or under a popup. These are
        // cleared away one after another before he stands at the buildings again and the checks
        // can count.
        ComeHome();
        OpenPacks();
        System<PopupController>().ClosePopup();
        StandBefore();
        EXPECT_FALSE(IsOpen()) << EnumName(building);
        // The holds must have ended however the building was left, not just after the orderly way
        // out through Leave.
        EXPECT_FALSE(Player().IsScreenHoldingSaves()) << EnumName(building);
        EXPECT_FALSE(SceneCamerasOff::IsHeld()) << EnumName(building);
    }
}

} // namespace
} // namespace torvane
