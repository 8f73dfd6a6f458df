/*
 * Builds, equips and leaves the departments of the headquarters by taps, then begins the program
 * anew and compares what was kept. The fixture starts from fixed balances and plenty of cards,
 * saves them and restarts, so that every test begins from what a device has stored. Money is
 * checked by working backwards: the prices of all that now stands open or built are added to the
 * balance, which must give the starting sum. Other tests follow the lessons of the first day,
 * buildings finished overnight and the messages about them.
 */
#include "app/preview/NewPlayer.h"
#include "app/preview/QuickStart.h"
#include "app/tests/HomeFixture.h"
#include "core/time/GameClock.h"
#include "engine/base/EnumNames.h"
#include "engine/platform/Settings.h"
#include "engine/ui/Label.h"
#include "hq/rules/CreationService.h"
#include "hq/rules/DepartmentSlots.h"
#include "hq/screens/building/BuildingUIController.h"
#include "hq/screens/place/BuildingBillboard.h"
#include "hq/screens/place/BuildingVisit.h"
#include "hq/screens/place/HqFacilitiesMessage.h"
#include "ui/common/HomeStage.h"
#include "ui/common/OnboardingGuide.h"
#include "ui/common/home/MainMenuController.h"
#include "ui/common/popups/PopupController.h"

#include <map>
#include <set>

namespace torvane {
namespace {

using enum BuildingType;
using enum TutorialState;
using std::chrono::hours;
using testing::IsEmpty;

constexpr int32_t kCash = 2'000'000;
constexpr int32_t kCredits = 5000;
// How long each building takes, from which ExpectToAgree works out the price of speeding it up.
// The order counts too, as the runs that end anywhere build them one after another from the front.
constexpr std::array<std::pair<BuildingType, std::chrono::minutes>, 4> kConstructions{
    {{DRIVER, std::chrono::minutes{30}},
     {RACING_CREW, hours{12}},
     {MARKETING, std::chrono::minutes{30}},
     {RESEARCH, hours{24}}}};

// The headquarters of a player on a device that keeps its files. The program can end at any moment and begin anew.
class Headquarters : public HomeTest {
protected:
    Headquarters() : HomeTest({.isBeginner = true, .celebrates = false}) {
        UserService& player = Player();
        player.User.SetCurrency(Currency::Cash(kCash));
        player.User.SetCurrency(Currency::Credits(kCredits));
        ReturnToFirstLevel();
        GiveCards();
        player.RequestSaveUser();
        player.RequestSaveInventory();
        world.AdvanceFor(3);
        // The new start comes after the save and the wait, so the tests see what was stored and
        // not what is merely in memory.
        BeginAnew();
    }

    static CreationService& Site() { return System<CreationService>(); }
    static const DepartmentSlots& Slots() { return System<DepartmentSlots>(); }
    static BuildingUIController& Screen() { return *World::Current().Find<BuildingUIController>(); }

    // Two for every slot, with copies to raise them.
    static void GiveCards() {
        // Takes the first two fitting cards for each slot from the whole list. A slot with fewer
        // fitting cards gets what there is.
        constexpr int kEach = 2;
        for (const BuildingType building : {FACTORY, DRIVER, RACING_CREW, MARKETING}) {
            for (const DepartmentSlot* slot : Slots().SlotsOf(building)) {
                int given = 0;
                for (const auto& card : System<DatabaseService>().GetAllItems()) {
                    if (given == kEach) break;
                    if (!Slots().Takes(*slot, *card)) continue;
                    Player().GiveCard(card->Id(), 9, true);
                    ++given;
                }
            }
        }
    }

    void Enter(const std::string& building) {
        Press(building);
        AwaitScreen();
    }
    void AwaitScreen() {
        // The screen is there before its popups are, so a second passes before the first look.
        // Then the back key closes them one at a time until none is left.
        WaitUntil([this] { return world.Find<BuildingUIController>() != nullptr; }, "the building's screen");
        world.AdvanceFor(1);
        // What the building is for.
        while (!Popup().empty()) {
            PressBack();
            world.AdvanceFor(1);
        }
    }
    void Leave() {
        Press("CancelButton");
        // Waits for the visit to be closed and not just for the button, because the way out takes
        // time and a tap during it could miss.
        WaitUntil([] { return System<BuildingVisit>().IsClosed(); }, "the way out");
        world.AdvanceFor(1);
    }
    // From the tap on the building site until he stands inside.
    void SpeedUp(const std::string& building) {
        Press(building);
        Press("FastTracking/Credits");
        // The show has to have taken the stage before it can be tapped away, and it needs a few
        // seconds until it listens to the tap.
        WaitUntil([] { return System<HomeStage>().IsTaken(); }, "the show");
        world.AdvanceFor(4);
        Tap(world.screen.Size() / 2);
        AwaitScreen();
    }
    void Place(const std::string& slot) {
        Press(slot);
        Press("CardChooser/Equip");
    }
    // Buys it first, if it has to be bought.
    void Use(const DepartmentSlot& slot) {
        // He needn't be shown where the weather expert belongs.
        System<OnboardingGuide>().CloseMessage();
        System<OnboardingGuide>().CloseOverlay();
        // One frame for the guide to go, so that it can't catch the taps below.
        world.Advance(kFrame);
        // Looks the slot up anew at each call, so the second check below sees the state after the
        // purchase.
        const auto state = [&] { return Screen().FindSlot(slot)->GetState(); };
        const auto tap = [&] { Tap(Screen().FindSlot(slot)->Object().Get<Rectangle>()->ScreenRect().Center()); };
        if (state() == SlotController::State::Locked) {
            tap();
            Press("UnlockSlot/Confirm");
            world.AdvanceFor(0.5);
        }
        // Leaves a slot alone that is filled already, or still locked because the purchase didn't
        // go through.
        if (state() != SlotController::State::Empty) return;
        tap();
        // The chooser has to be open first. Otherwise a failed try below could mean that it hasn't
        // come yet, and not that there is no card.
        Await("CardChooser/NoCard");
        // There may be none left for it.
        if (!TryPress("CardChooser/Equip")) Press("CardChooser/NoCard");
    }

    // What may not change from one start to the next.
    struct Team {
        // By card id: level, count, slot and whether it is in use.
        std::map<int32_t, std::tuple<int32_t, int32_t, int32_t, bool>> cards;
        std::map<BuildingType, std::vector<int32_t>> locks;
        std::vector<int32_t> levels;
        std::vector<int32_t> sites;
        int32_t cash = 0;
        int32_t credits = 0;
        // Compares all the fields, so a new one is covered as soon as TheTeam fills it in.
        bool operator==(const Team&) const = default;
    };
    static Team TheTeam() {
        Team team{.cash = Cash(), .credits = Credits()};
        for (const auto& card : Player().Inventory.Items) {
            team.cards[card->Id()] = {card->Level, card->Count(), card->Slot, card->IsUsed};
        }
        for (const auto& [building, locks] : Player().BuildingSlots) team.locks[building] = locks;
        for (const BuildingType type : BuildingHelper::kAll) team.levels.push_back(Player().GetBuildingLevel(type));
        // Only constructions that still run. A finished one shows in the levels instead.
        for (const TimedEvent& job : System<TimedJobs>().GetTimedEvents(TimedEvent::kConstruction)) {
            team.sites.push_back(job.ItemID);
        }
        return team;
    }

    // What he has bought and built since then is what he has paid for.
    static void ExpectToAgree(const Team& before) {
        // Undoes the purchases in a copy. Each slot that was locked before and is open now gives
        // its price back: if one cost 500, he has 1,999,500 and the sum is 2,000,000 again. A slot
        // that was kept without its payment, or paid for and lost, makes the sum wrong.
        Team team = TheTeam();
        for (const auto& [building, locks] : team.locks) {
            for (size_t place = 0; place < locks.size(); ++place) {
                // A positive lock means closed, zero or less means open. The level of before is
                // asked too, so that slots open from the start cost nothing.
                const bool isBought = locks[place] <= 0 && before.locks.at(building)[place] > 0;
                if (isBought) team.cash += Player().BuildingSlotPrices.at(building)[place].Value;
            }
        }
        for (const auto& [type, time] : kConstructions) {
            const bool stands = Player().GetBuildingLevel(type) > 0;
            // The whole building time from now on, since the tests speed a construction up right
            // after it began. The price is thus the one for the full time.
            const DateTime end = Now() + time;
            if (stands) team.credits += System<TimedJobs>().GetFastTrackPrice(end).Value;
            // A building that stands while its construction still runs would be completed a second
            // time later.
            EXPECT_FALSE(stands && Site().FindConstruction(type)) << EnumName(type);
        }
        EXPECT_EQ(team.cash, kCash);
        EXPECT_EQ(team.credits, kCredits);
    }
    // Each card in an open slot of its own.
    static size_t CountAtWork() {
        // Each slot can be inserted once, so a second card in the same slot fails the check below.
        // A card without a slot, or in a closed one, fails before it is inserted and isn't
        // counted.
        std::set<const DepartmentSlot*> taken;
        for (const auto& card : Player().Inventory.GetEquippedItemsWithoutAnyCar()) {
            const DepartmentSlot* slot = Slots().SlotOf(*card);
            // Drivers race before they have a building.
            const bool mayWork = slot && (slot->IsSeat() || Slots().IsOpen(*slot));
            EXPECT_TRUE(mayWork && taken.insert(slot).second) << card->Name();
        }
        return taken.size();
    }
};

TEST_F(Headquarters, KeepWhatWasDoneOnTheFirstDay) {
    Press("Facilities");
    Player().SetTutorialStep(HQ_ENTER_FACTORY);
    NewPlayer player;
    player.FollowTo(HQ_EQUIP_CARPART_SWAP);
    // As the hand shows it, in place of pressing the button.
    const auto& chooser = *world.Find<BuildingItemSwapper>();
    const Vector2 card = PlaceOf(*chooser.coverFlow->HighlightedInventoryCard());
    const auto chosen =
        std::ranges::find_if(chooser.slots, [](const auto& slot) { return slot->Tile().IsHighlighted(); });
    // The drag takes its start and the way to go, not its end, hence the difference between the
    // two places.
    Drag(card, PlaceOf(**chosen) - card);
    // Dragging the card must carry the lessons on just as the button would.
    EXPECT_GT(Player().User.TutoState, HQ_EQUIP_CARPART_SWAP);
    player.FollowTo(COLLECT_FIRST_CAR);
    const auto suspension = Slots().CardIn(*Slots().SlotsOf(CHASSIS).front());
    ASSERT_TRUE(suspension);
    EXPECT_EQ(suspension->Level, 2);

    Player().SetTutorialStep(HQ_FINISH_DRIVER_CONSTRUCTION);
    Site().CreateBuilding(DRIVER);
    world.AdvanceFor(1);
    System<OnboardingGuide>().CloseMessage();
    SpeedUp("DRIVER");
    player.FollowTo(DONE_DRIVER);

    Player().SetTutorialStep(DONE_MARKETING);
    Site().CreateBuilding(RACING_CREW);
    SpeedUp("RACING_CREW");
    Place("Tutorial_MeteorologistSlot");
    Leave();
    EXPECT_EQ(Slots().CardIn(*Slots().SlotsOf(PITLANE_CREW).back())->ItemSubCategory(), Subcategory::METEOROLOGIST);

    // Taken after all the lessons above, so the new start has to bring back cards, levels, locks,
    // sites and both balances together.
    const Team team = TheTeam();
    BeginAnew(true);
    EXPECT_EQ(TheTeam(), team);
}

TEST_F(Headquarters, OpenToThoseWhoTapASignAboveABuilding) {
    Press("Facilities");
    // The hand points at it.
    Player().SetTutorialStep(HQ_ENTER_FACTORY);
    world.AdvanceFor(3);
    const SceneObject* sign = world.FindObject("Billboard_FACTORY");
    // Taps where the sign is drawn and not on the building, to show that the sign itself opens the
    // door.
    Tap(sign->Get<BuildingBillboard>()->display->ScreenRect().Center());
    AwaitScreen();
}

TEST_F(Headquarters, AreWhereAPlayerArrivesWhoWaitsForHisMarketing) {
    Site().CreateBuilding(MARKETING);
    Player().SetTutorialStep(HQ_FINISH_MARKETING);
    // The step of the lessons decides where the next start leads him, so it is saved before the
    // program begins anew.
    Player().RequestSaveUser();
    BeginAnew(true);
    EXPECT_EQ(System<MainMenuController>().OpenedPanel(), PanelTag::FACILITIES);
    SpeedUp("MARKETING");
}

// He buys, fills slots and builds, and the program ends in the middle of it.
TEST_F(Headquarters, AgreeWhereverTheProgramEnds) {
    const Team before = TheTeam();
    Random random(3);
    size_t mostAtWork = 0;
    for (int run = 0; run < 8; ++run) {
        SCOPED_TRACE(run);
        Press("Facilities");
        // Odd runs build the next department: runs 1, 3, 5 and 7 take entries 0 to 3. Even runs
        // visit the factory, which stands from the start.
        if (run % 2 == 1) {
            const BuildingType next = kConstructions[static_cast<size_t>(run / 2)].first;
            Site().CreateBuilding(next);
            SpeedUp(std::string(EnumName(next)));
        } else {
            Enter("FACTORY");
        }
        for (const DepartmentSlot* slot : Slots().SlotsOf(Screen().LastOpenedBuilding())) {
            // A slot that the screen doesn't show is passed over. About six in ten of the others
            // are used, so the runs leave different gaps.
            if (Screen().FindSlot(*slot) && random.Value() < 0.6f) Use(*slot);
        }
        if (random.Value() < 0.7f) Leave();
        // Sometimes he is still inside, and the wait may be too short for everything to be saved.
        // Losing the last steps is allowed, but goods and payment have to be lost or kept
        // together.
        world.AdvanceFor(random.Range(0.0f, 2.5f));
        BeginAnew();
        ExpectToAgree(before);
        mostAtWork = std::max(mostAtWork, CountAtWork());
    }
    // If nothing at all were kept the sums would agree as well, so at least five cards must have
    // been at work after some start.
    EXPECT_GT(mostAtWork, 4u) << "something has been kept";
}

// Each is completed once, and somebody tells of it once.
TEST_F(Headquarters, AreCompletedOverNight) {
    for (const BuildingType type : {DRIVER, RACING_CREW, ENGINE}) Site().CreateBuilding(type);
    // Thirteen hours are past the twelve that the racing crew takes and the half hour of the
    // drivers.
    BeginAnew(true, hours{13});
    for (const BuildingType type : {DRIVER, FIRST_DRIVER, SECOND_DRIVER, RACING_CREW, ENGINE}) {
        EXPECT_EQ(Player().GetBuildingLevel(type), 1);
    }
    EXPECT_THAT(TheTeam().sites, IsEmpty());
    // Nobody ordered this one, so the night must not bring it.
    EXPECT_EQ(Player().GetBuildingLevel(TRAINING), 0);

    // Listens for 400 * 0.1 = 40 seconds. A text that stays on from one look to the next counts
    // once, while one that goes away and comes back counts again. The multiset keeps such repeats,
    // which a plain set would hide.
    const auto listen = [this] {
        std::multiset<std::string> told;
        std::string last;
        Press("Facilities");
        for (int i = 0; i < 400; ++i) {
            world.AdvanceFor(0.1);
            const SceneObject* bubble = world.FindObject("StaffMessage");
            const std::string text = bubble ? bubble->Get<HqFacilitiesMessage>()->crewMessageText->text : "";
            if (!text.empty() && text != last) told.insert(text);
            last = text;
        }
        EXPECT_FALSE(System<HomeStage>().IsTaken());
        return told;
    };
    // One message for each of the three constructions ordered above, though the drivers bring more
    // than one building.
    EXPECT_EQ(listen().size(), 3u);
    BeginAnew(true, hours{1});
    EXPECT_THAT(listen(), IsEmpty());
}

TEST_F(Headquarters, ShowABeginnerHisNewCrewOnlyOnce) {
    Player().User.SetLeaguePoints(100);
    // Clears the mark on the device, as he would otherwise count as having seen the crew.
    System<Settings>().SetInt("HasSeenRacingCrew", 0);
    Site().CreateBuilding(RACING_CREW);
    BeginAnew(true, hours{13});
    // Checked before he goes there, so that the change below is known to come from the visit.
    EXPECT_THAT(Site().Unseen(), testing::Contains(RACING_CREW));
    Press("Facilities");
    world.AdvanceFor(0.9);
    EXPECT_THAT(Site().Unseen(), testing::Not(testing::Contains(RACING_CREW))) << "the manager's hint has told him";
}

} // namespace
} // namespace torvane
