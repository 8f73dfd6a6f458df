/*
 * Tests the rules of the headquarters on a player whose buildings all stand and who owns just one
 * car. The fixture opens slots by writing the lock lists directly, hands out cards from the
 * database that fit a slot, and gives them known stats and levels, so the expected sums can be
 * worked out by hand. The tests then go from slots and stats to card lists, the tutorial's gates,
 * progress, badges, building models and construction states. Several of them change one player
 * step by step, so the order of their lines matters.
 */
#include "core/events/EventService.h"
#include "core/time/GameClock.h"
#include "engine/base/EnumNames.h"
#include "engine/platform/Settings.h"
#include "hq/rules/BuildingBadges.h"
#include "hq/rules/BuildingLessons.h"
#include "hq/rules/BuildingProgress.h"
#include "hq/rules/BuildingUnlockStatus.h"
#include "hq/rules/CardLists.h"
#include "hq/rules/CreationService.h"
#include "hq/rules/DepartmentStats.h"
#include "hq/rules/HeadquartersMemory.h"
#include "player/PlayerFixture.h"

namespace torvane {
namespace {

using enum BuildingType;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::SizeIs;

// SlotsOf one of these also covers its departments, so together their slots can be compared with
// the lock lists.
constexpr std::array kBuildings{FACTORY, DRIVER, RACING_CREW, MARKETING, RESEARCH};

// A player past the tutorial with all buildings and no cards but a car.
class Departments : public PlayerTest {
protected:
    Departments() {
        Start();
        // A slot in a department of level 0 is closed whatever its lock says.
        for (const BuildingType type : BuildingHelper::kAll) player.Buildings.SetBuildingLevel(type, 1);
        player.Inventory.Items = {player.Inventory.GetItemById(1014)};
        // Without cash no upgrade can be paid, so the badges start from nothing.
        user.SetCurrency(Currency::Cash(0));
    }
    void OpenAll() {
        for (auto& [building, locks] : player.BuildingSlots) std::ranges::fill(locks, 0);
    }
    // The place counts within SlotsOf from 0 and isn't the slot's number: place 11 of DRIVER has
    // number 12.
    const DepartmentSlot& Slot(BuildingType building, size_t place) const { return *slots.SlotsOf(building)[place]; }
    // A card that fits, of that rarity or higher.
    std::shared_ptr<Item> GiveFitting(const DepartmentSlot& slot, CardRarity least = CardRarity::COMMON) {
        for (const auto& card : System<DatabaseService>().GetAllItems()) {
            // Cards already owned are passed over, so calling this again for the same slot gives
            // another card.
            const bool fits = slots.Takes(slot, *card) && !player.Inventory.HasItem(card->Id());
            if (fits && card->Rarity() >= least) return player.GiveCard(card->Id());
        }
        // Ends the test here instead of letting it go on with a null card.
        throw std::runtime_error("No card fits");
    }
    std::shared_ptr<Item> Work(const DepartmentSlot& slot, std::vector<CharacterStats> stats = {}, int32_t level = 1) {
        const auto card = GiveFitting(slot);
        // The card's own stats are replaced, so the sums rest on the given numbers alone; by
        // default it has none.
        card->ItemStats = std::move(stats);
        card->Level = level;
        EXPECT_TRUE(slots.Equip(slot, card));
        return card;
    }
    static std::vector<int32_t> Values(const DepartmentStats& stats) {
        std::vector<int32_t> values;
        for (const DepartmentStats::Bar& bar : stats.bars) values.push_back(bar.value);
        return values;
    }

    DepartmentSlots& slots = System<DepartmentSlots>();
};

TEST_F(Departments, HaveSlotsThatTakeOneCardEachOnceTheyAreOpen) {
    size_t count = 0;
    for (const BuildingType building : kBuildings) {
        const auto all = slots.SlotsOf(building);
        // Each slot needs a lock, or IsOpen would count it as closed for good.
        EXPECT_EQ(all.size(), player.BuildingSlots.at(building).size());
        for (const DepartmentSlot* slot : all) {
            const auto card = GiveFitting(*slot);
            int32_t& lock = player.BuildingSlots.at(building)[static_cast<size_t>(slot->place)];
            // The same card is refused and then accepted, so the lock alone makes the difference.
            lock = 1;
            EXPECT_FALSE(slots.Equip(*slot, card)) << slot->number;
            lock = 0;
            EXPECT_TRUE(slots.Equip(*slot, card));
            EXPECT_EQ(slots.CardIn(*slot), card);
            EXPECT_EQ(slots.SlotOf(*card), slot);
            // A car goes into none of these slots, even an open one.
            EXPECT_FALSE(slots.Equip(*slot, player.Inventory.GetItemById(1014)));
            // Cards in the recycler don't count as equipped in the comparison below.
            count += !slot->IsForRecycling();
        }
    }
    EXPECT_EQ(player.Inventory.GetEquippedItemsWithoutAnyCar().size(), count);
    // The numbers can't be derived from the places: place 0 of DRIVER has number 1, but place 4 of
    // MARKETING has 6 and place 7 of RESEARCH has 104.
    for (const auto& [building, place, number] : {std::tuple(DRIVER, 0, 1), std::tuple(DRIVER, 11, 12),
                                                  std::tuple(MARKETING, 4, 6), std::tuple(RESEARCH, 7, 104)}) {
        EXPECT_EQ(Slot(building, static_cast<size_t>(place)).number, number);
    }
    EXPECT_EQ(slots.SeatOf(SECOND_DRIVER)->number, -2);
    EXPECT_EQ(slots.SeatOf(TRAINING), nullptr);
}

TEST_F(Departments, KnowWhereACardIsToWork) {
    const DepartmentSlot& brakes = Slot(FACTORY, 1);
    const auto card = GiveFitting(brakes);
    const auto find = [&] { return slots.FindSlotFor(*card, false); };
    player.BuildingSlots.at(FACTORY)[1] = 1;
    // No open slot takes the card, so the second pass of FindSlotFor offers the closed one.
    EXPECT_EQ(find(), &brakes) << "once he has bought it";
    OpenAll();
    EXPECT_EQ(find(), &brakes);
    // With the first department struck off, the driver is sent to the second seat, which is tried
    // before the department's other slots.
    EXPECT_EQ(slots.FindSlotFor(*player.GiveCard(4003), true), slots.SeatOf(SECOND_DRIVER));
    // Now every level is 0, and neither pass may offer a slot, not even a closed one.
    player.Buildings = {};
    EXPECT_EQ(find(), nullptr);
}

TEST_F(Departments, ExchangeTheirCards) {
    OpenAll();
    const DepartmentSlot& first = Slot(SPONSOR, 0);
    const DepartmentSlot& second = Slot(SPONSOR, 1);
    const auto one = Work(first);
    const auto two = Work(second);
    // The card comes from the second slot, which also takes the one it replaces, so the two trade
    // places.
    EXPECT_TRUE(slots.Equip(first, two));
    EXPECT_EQ(slots.CardIn(second), one);
    // This card comes from rest and leaves no slot behind, so the one it replaces has to rest too.
    const auto three = Work(first);
    EXPECT_FALSE(two->IsUsed);
    EXPECT_EQ(slots.SlotOf(*two), nullptr);
    EXPECT_EQ(slots.CardIn(first), three);
}

TEST_F(Departments, ArePutInOrderAfterALoad) {
    struct Case {
        const char* what;
        int32_t id;
        int32_t before;
        int32_t after;
    };
    // With all twelve locks set, any factory slot that is open afterwards was opened by
    // PutInOrder.
    player.BuildingSlots.at(FACTORY) = std::vector(12, 1);
    // The first has IsUsed but no number and gets slot 1. The second finds slot 1 taken and moves
    // to 5. The third keeps its slot because that is opened for free. The last carries the number
    // 3, which doesn't suit it, and gets 4.
    for (const Case& test : {Case{"engineers that older players got", 4804, 0, 1}, Case{"the same", 4805, 1, 5},
                             Case{"its slot costs nothing", 2100, 1, 1}, Case{"a foreign slot", 3004, 3, 4}}) {
        // Keeps just the car, which the fixture put first.
        player.Inventory.Items.resize(1);
        const auto card = player.GiveCard(test.id);
        // Written directly, past Equip, since Equip would refuse most of these states.
        card->Slot = test.before;
        card->IsUsed = true;
        if (test.id == 4805) {
            const auto other = player.GiveCard(4804);
            other->Slot = 1;
            other->IsUsed = true;
            // The first card in the inventory keeps a shared slot, so the other one has to stand
            // before the card under test.
            std::swap(player.Inventory.Items[1], player.Inventory.Items[2]);
        }
        slots.PutInOrder();
        EXPECT_EQ(card->Slot, test.after) << test.what;
        EXPECT_TRUE(card->IsUsed && card->IsUsable) << test.what;
    }
    // The earlier calls have opened the free slots in this list, so it is locked afresh.
    player.BuildingSlots.at(FACTORY) = std::vector(12, 1);
    const auto brake = GiveFitting(Slot(FACTORY, 1));
    // Number 2 is the slot at place 1, whose lock is set and which isn't free.
    brake->Slot = 2;
    brake->IsUsed = true;
    slots.PutInOrder();
    EXPECT_FALSE(brake->IsUsed) << "nobody has bought its slot";
    // Cars are passed over when order is made, so this one keeps its mark.
    EXPECT_TRUE(player.Inventory.GetItemById(1014)->IsUsed);
}

TEST_F(Departments, AddUpTheirCards) {
    OpenAll();
    // The lower case name must still find its bar, and the multiplier raises 100 to 110.
    const auto first = Work(Slot(MARKETING, 0), {{"daily_income", 100}, {"DAILY_INCOME_MULTIPLIER", 10}});
    Work(Slot(MARKETING, 1), {{"CAPACITY", 7.2f}, {"DOLLARS_PER_RACE_POINT", 3}, {"OBJECTIVE_DRIVER", 2}});
    // Each dollar per race point is counted 30 + 26 times, so 3 gives 168. 7.2 is rounded up to 8,
    // and OBJECTIVE_DRIVER fits no bar, as it doesn't begin with OBJECTIVE_INCOME.
    EXPECT_THAT(Values(DepartmentStats::Of(MARKETING)), ElementsAre(3 * (30 + 26), 0, 110, 8));
    const auto other = GiveFitting(Slot(MARKETING, 0));
    other->ItemStats = {{"DAILY_INCOME", 90}};
    // The removed card takes its multiplier along, so the new one shows 90 and not 99. The other
    // card stays in its slot, and its 168 and 8 remain.
    EXPECT_THAT(Values(DepartmentStats::Of(MARKETING, {first}, {other})), ElementsAre(168, 0, 90, 8));

    Work(Slot(FIRST_DRIVER, 0), {{"VELOCITY", 5}});
    Work(Slot(SECOND_DRIVER, 0), {{"VELOCITY", 7}});
    Work(Slot(TRAINING, 0), {{"VELOCITY_MULTIPLIER", 20}});
    Work(*slots.SeatOf(FIRST_DRIVER), {{"VELOCITY", 95}, {"DEFENDING", 60}});
    // Slot and seat give 5 + 95, and training's 20 percent makes that 120. DEFENDING stays at 60
    // because the multiplier is for VELOCITY alone.
    EXPECT_THAT(Values(DepartmentStats::Of(FIRST_DRIVER)), ElementsAre(120, 0, 72 - 12, 0));
    // The same training raises 7 to 8.4, shown as 9; the first driver's cards have no part in it.
    EXPECT_THAT(Values(DepartmentStats::Of(SECOND_DRIVER)), ElementsAre(9, 0, 0, 0));
    EXPECT_TRUE(DepartmentStats::Of(RESEARCH).bars[0].stat.empty());
}

TEST_F(Departments, ShowTheCarThatRaces) {
    OpenAll();
    const auto car = player.Inventory.GetItemById(1014);
    // The car's PIMAX of 215 is what its bars may reach together.
    car->ItemStats = {{"ACCELERATION", 100}, {"TOP_SPEED", 100}, {"PIMAX", 215}};
    const auto part = Work(Slot(FACTORY, 0), {{"ACCELERATION_MULTIPLIER", 10}});
    EXPECT_THAT(Values(DepartmentStats::Of(FACTORY)), ElementsAre(110, 0, 100, 0));
    // 110 + 100 is 210, still 5 below the ceiling.
    EXPECT_FALSE(DepartmentStats::Of(FACTORY).IsAtCeiling());
    part->ItemStats = {{"ACCELERATION_MULTIPLIER", 20}};
    const DepartmentStats most = DepartmentStats::Of(FACTORY);
    // 120 + 100 would be 220, so acceleration loses 5, which appear as its overflow, and the total
    // stops at 215.
    EXPECT_EQ(std::tuple(most.Total(), most.bars[0].overflow, most.IsAtCeiling()), std::tuple(215, 5, true));
    // Past the tutorial the factory shows the equipped car, so with none in use all bars are 0.
    car->IsUsed = false;
    EXPECT_EQ(DepartmentStats::Of(FACTORY).Total(), 0);
}

TEST_F(Departments, ListTheirCards) {
    OpenAll();
    const auto ids = [](const ItemList& cards) {
        std::vector<int32_t> found;
        for (const auto& card : cards) found.push_back(card->Id());
        return found;
    };
    const DepartmentSlot& slot = Slot(FACTORY, 0);
    const auto first = Work(slot);
    const auto second = GiveFitting(slot);
    const auto third = GiveFitting(slot);
    third->Level = 3;
    second->SetCount(1);
    // The higher level comes first, and the card already in the slot isn't offered.
    EXPECT_EQ(ids(CardLists::ForSlot(slot)), ids({third, second}));
    EXPECT_THAT(CardLists::ForSlot(Slot(RESEARCH, 4)), IsEmpty()) << "the first copy stays";
    // A second copy is one to spare, so now the card is listed.
    second->SetCount(2);
    EXPECT_EQ(ids(CardLists::ForSlot(Slot(RESEARCH, 4))), ids({second}));

    const auto sections = CardLists::OfBuilding(FACTORY);
    const auto chassis = std::ranges::find(sections, InventoryGroup::CHASSIS, &CardLists::Section::group);
    ASSERT_NE(chassis, sections.end());
    // The card at work leads its section, before those at rest.
    EXPECT_EQ(chassis->cards.front(), first);
    EXPECT_GT(chassis->cards.size(), 3u) << "the lowest division has revealed some";

    const auto all = CardLists::Of(*ItemToBuildingMapper::GetFilterList(CHASSIS));
    // These are the three given above; the rest of the filter's cards are listed as missing.
    EXPECT_EQ(all.owned.size(), 3u);
    EXPECT_EQ(all.owned.front(), first);
    EXPECT_GT(all.missing.size(), 3u);
}

TEST_F(Departments, AreLeftWhenTheTutorialAllowsIt) {
    using enum TutorialState;
    // Each row holds the state, whether the player may leave, and the state after he has left.
    // Where he may not, hearing of it must change nothing; DONE allows it and stays as it is.
    for (const auto& [state, mayLeave, after] :
         {std::tuple(HQ_UPGRADE_CARD, false, HQ_UPGRADE_CARD), std::tuple(HQ_EXIT_FACTORY, true, COLLECT_FIRST_CAR),
          std::tuple(DONE, true, DONE), std::tuple(HQ_SCROLL_DRIVER, false, HQ_SCROLL_DRIVER),
          std::tuple(HQ_EXIT_DRIVER, true, DONE_DRIVER), std::tuple(HQ_EQUIP_SPONSOR, false, HQ_EQUIP_SPONSOR),
          std::tuple(HQ_EQUIP_MARKETER, false, HQ_EQUIP_MARKETER),
          std::tuple(HQ_EXIT_MARKETING, true, DONE_MARKETING)}) {
        user.TutoState = state;
        EXPECT_EQ(BuildingLessons::MayLeave(), mayLeave) << EnumName(state);
        BuildingLessons::HearLeft();
        EXPECT_EQ(user.TutoState, after) << EnumName(state);
    }
    user.TutoState = HQ_ENTER_DRIVER;
    EXPECT_FALSE(BuildingLessons::MayEnter(FACTORY));
    BuildingLessons::HearEntered(DRIVER);
    // The lesson's next step is checked after the clock has moved on, not right after entering.
    world.AdvanceFor(2);
    EXPECT_EQ(user.TutoState, HQ_EQUIP_DRIVER1_EMPTYSLOT);
    user.TutoState = HQ_ENTER_FACTORY;
    EXPECT_TRUE(BuildingLessons::MayEnter(FACTORY));
    EXPECT_FALSE(BuildingLessons::MayEnter(DRIVER));
    for (const TutorialState state : {HQ_EQUIP_CARPART_SWAP, HQ_EQUIP_DRIVER1_SWAP, HQ_EQUIP_DRIVER2_SWAP,
                                      HQ_EQUIP_SPONSOR_END, HQ_EQUIP_MARKETER_END}) {
        user.TutoState = state;
        EXPECT_FALSE(BuildingLessons::MayCloseChooser());
        BuildingLessons::HearChosen();
        // The chooser can't be closed in these states; choosing a card is what moves the lesson
        // on, and where to isn't checked here.
        EXPECT_NE(user.TutoState, state);
    }
}

TEST_F(Departments, MakeABuildingsProgress) {
    player.Buildings = {};
    EXPECT_EQ(GetBuildingProgress(FACTORY), 0);
    player.Buildings.SetBuildingLevel(FACTORY, 1);
    player.Buildings.SetBuildingLevel(RESEARCH, 1);
    OpenAll();
    // Four of the twelve slots are in departments that stand, and each brings 0.8 once open: 3.2 /
    // 12 is about 0.267.
    EXPECT_NEAR(GetBuildingProgress(FACTORY), 4 * 0.8 / 12, 1e-5) << "the departments that don't stand don't count";
    Work(Slot(FACTORY, 0), {}, 3);
    // A card at level 3 adds 3 times 0.02, so 3.26 / 12 is about 0.272.
    EXPECT_NEAR(GetBuildingProgress(FACTORY), (4 * 0.8 + 3 * 0.02) / 12, 1e-5);
    player.BuildingSlots.at(RESEARCH) = {0, 1, 1, 0, 0, 0, 0, 0};
    EXPECT_NEAR(GetBuildingProgress(RESEARCH), 0.25, 1e-5);
}

TEST_F(Departments, TellWhatWaitsToBeDone) {
    HeadquartersMemory& memory = player.Part<HeadquartersMemory>();
    using Badge = BuildingBadges::Badge;
    const auto badges = [] { return BuildingBadges::Of(FACTORY); };
    EXPECT_EQ(badges().Shown(), Badge::None);
    const DepartmentSlot& slot = Slot(FACTORY, 0);
    const auto card = GiveFitting(slot);
    // A reference, so each change below reaches the player's own list.
    int32_t& lock = player.BuildingSlots.at(FACTORY)[static_cast<size_t>(slot.place)];
    lock = 1;
    EXPECT_EQ(badges().Shown(), Badge::None) << "the slot isn't his";
    lock = 0;
    EXPECT_THAT(badges().slotsToFill, ElementsAre(&slot));
    EXPECT_TRUE(NoteWhatWaits());
    // The call above has stored what waits, and only something not yet stored counts as new.
    EXPECT_FALSE(NoteWhatWaits()) << "nothing new since";
    // The entry is the building's name followed by the slot's number.
    EXPECT_THAT(memory.SlotToEquip, ElementsAre("FACTORY" + std::to_string(slot.number)));
    slots.Equip(slot, card);
    EXPECT_EQ(badges().Shown(), Badge::None);

    // An upgrade needs both: enough copies without cash and cash with a single copy each give
    // none.
    for (const auto& [copies, cash, count] : {std::tuple(card->CardThreshold, 0, 0), std::tuple(1, 1000000, 0),
                                              std::tuple(card->CardThreshold, 1000000, 1)}) {
        card->SetCount(copies);
        user.SetCurrency(Currency::Cash(cash));
        EXPECT_THAT(badges().cardsToUpgrade, SizeIs(count)) << copies << " copies, " << cash;
    }
    EXPECT_EQ(badges().Shown(), Badge::Upgrade);
    EXPECT_TRUE(NoteWhatWaits());
    // The same mark that Equip sets on a card in the recycler.
    card->IsUsable = false;
    EXPECT_EQ(badges().Shown(), Badge::None) << "it is to be recycled";
    card->IsUsable = true;

    const auto rare = GiveFitting(slot, CardRarity::RARE);
    card->Level = 4;
    // Against a card at level 4, a rare one at level 2 counts as 4 and is no better, while at
    // level 3 it counts as 5 and is.
    for (const auto& [level, count] : {std::pair(2, 0), std::pair(3, 1)}) {
        rare->Level = level;
        EXPECT_THAT(badges().slotsToImprove, SizeIs(count)) << "a rare card counts for two levels more";
    }
    EXPECT_EQ(badges().Shown(), Badge::Replace);
    EXPECT_TRUE(NoteWhatWaits());
    // What is remembered is the card to be replaced, not the better one.
    EXPECT_THAT(memory.BetterCards, ElementsAre(card->Id()));
    // The slot has been filled since, so the earlier entry is gone.
    EXPECT_THAT(memory.SlotToEquip, IsEmpty());
    EXPECT_FALSE(NoteWhatWaits());
    memory.UnseenBuildings = {ENGINE};
    EXPECT_TRUE(NoteWhatWaits());

    // The setting's key begins with the building's name, and a new card goes before one to
    // replace.
    System<Settings>().SetInt("FACTORYhasNewCard", 1);
    EXPECT_EQ(badges().Shown(), Badge::New);
    // In this state of the tutorial the new card isn't shown, and the next badge takes over.
    user.TutoState = TutorialState::HQ_ENTER_GARAGE;
    EXPECT_EQ(badges().Shown(), Badge::Replace);
}

TEST_F(Departments, TellOnTheirOwnBuildingWhichJobIsDone) {
    using Badge = BuildingBadges::Badge;
    TimedJobs& jobs = System<TimedJobs>();
    for (const auto& [kind, badge] :
         {std::pair(TimedEvent::kResearch, Badge::Find), std::pair(TimedEvent::kRecycling, Badge::Recycled)}) {
        // It ends in an hour, so there is no badge until the job is marked as done.
        const TimedEvent job{.EventID = kind, .EndTime = Now() + std::chrono::hours{1}};
        jobs.AddTimedEvent(job);
        EXPECT_EQ(BuildingBadges::Of(RESEARCH).Shown(), Badge::None);
        jobs.SetEventDone(job);
        EXPECT_EQ(BuildingBadges::Of(RESEARCH).Shown(), badge);
        EXPECT_EQ(BuildingBadges::Of(FACTORY).Shown(), Badge::None);
        // Cleared so that the first kind's badge can't show in the second round.
        jobs.ClearEvent(job);
    }
}

TEST_F(Departments, ChooseTheirBuildingsModel) {
    CreationService& creation = System<CreationService>();
    // Each row holds the buildings that stand, those begun, and the model. Nothing at all gives
    // none, a first building site gives 0, and after that the number grows with the departments
    // that stand: 1 for DRIVER, 2 with TRAINING. A department merely begun doesn't add to it.
    for (const auto& [standing, begun, model] :
         std::vector<std::tuple<std::vector<BuildingType>, std::vector<BuildingType>, std::optional<int>>>{
             {{}, {}, std::nullopt},
             {{}, {DRIVER}, 0},
             {{DRIVER}, {}, 1},
             {{DRIVER}, {TRAINING}, 1},
             {{DRIVER, TRAINING}, {}, 2}}) {
        player.Buildings = {};
        for (const BuildingType type : standing) player.Buildings.SetBuildingLevel(type, 1);
        for (const BuildingType type : begun) creation.CreateBuilding(type);
        EXPECT_EQ(creation.ModelOf(DRIVER), model);
        // The jobs outlive the reset of the buildings, so a construction left here would change
        // the next row.
        if (!begun.empty()) System<TimedJobs>().ClearEvent(*creation.FindConstruction(begun.front()));
    }
    player.Buildings.SetBuildingLevel(FACTORY, 1);
    player.Buildings.SetBuildingLevel(AERODYNAMICS, 1);
    creation.CreateBuilding(ENGINE);
    EXPECT_EQ(creation.ModelOf(FACTORY), 3) << "a lower department takes nothing away";
    // A department under construction is still the next one, since it doesn't stand yet.
    EXPECT_EQ(creation.FindNextDepartment(FACTORY)->ItemID, static_cast<int32_t>(ENGINE));
}

TEST_F(Departments, TellHowFarTheyAre) {
    using enum BuildingUnlockStatus;
    TimedJobs& jobs = System<TimedJobs>();
    player.Buildings = {};
    // A running construction is shown at level 1 but not at level 0, which stays locked. Without a
    // job, level 2 waits for its upgrade and level 5 is the last.
    for (const auto& [level, isBuilt, status] :
         {std::tuple(0, true, LOCKED), std::tuple(1, true, INITIAL_CONSTRUCTION), std::tuple(2, false, WAITING_UPGRADE),
          std::tuple(5, false, MAXLEVEL)}) {
        player.Buildings.SetBuildingLevel(ENGINE, level);
        if (isBuilt)
            jobs.AddTimedEvent({.EventID = TimedEvent::kConstruction,
                                .ItemID = static_cast<int32_t>(ENGINE),
                                .EndTime = Now() + std::chrono::hours{1}});
        EXPECT_EQ(GetUnlockStatus(ENGINE), status) << level;
        // Otherwise the job would still run when the next level is checked.
        if (isBuilt) jobs.ClearEvent(jobs.GetTimedEvents(TimedEvent::kConstruction).front());
    }
}

} // namespace
} // namespace torvane
