/*
 * Tests research, recycling, hurried jobs and daily income on a whole player in a simulated world.
 * Laboratory prepares that player and offers the shared steps: Place fills a slot, Wait moves the
 * clock, and Collect drives a research claim to its result. Merchandise adds cards that earn an
 * income. Tests that need stored jobs write them to the backend and call Open again, so that the
 * player starts with them.
 */
#include "analytics/AnalyticsService.h"
#include "engine/scene/Template.h"
#include "hq/rules/BuildingBadges.h"
#include "hq/rules/CardLists.h"
#include "hq/rules/DailyIncome.h"
#include "hq/rules/FastTrack.h"
#include "hq/rules/Recycling.h"
#include "hq/rules/Research.h"
#include "player/PlayerEvents.h"
#include "player/PlayerFixture.h"
#include "player/races/RaceMemory.h"

#include <numeric>

namespace torvane {
namespace {

using enum BuildingType;
using std::chrono::hours;
using testing::ElementsAre;
using testing::IsEmpty;

// Keeps the events of one type in the order they come, from its construction on. A test makes it
// just before the steps whose events it wants to count.
template <class News>
struct Heard : Tracked {
    Heard() { System<EventService>().AddListener(*this, &Heard::Hear); }
    void Hear(const News& heard) { news.push_back(heard); }
    std::vector<News> news;
};

// A player at home, with all buildings, open slots and no cards but a car.
class Laboratory : public PlayerTest {
protected:
    // Only the one car stays and cash starts at zero, so that tests can compare Cash() with plain
    // sums.
    Laboratory() {
        Open();
        player.Inventory.Items = {player.Inventory.GetItemById(1014)};
        user.SetCurrency(Currency::Cash(0));
    }
    // Some tests call it a second time, after they have put jobs into the backend.
    void Open() {
        Start();
        Arrive();
        for (const BuildingType type : BuildingHelper::kAll) player.Buildings.SetBuildingLevel(type, 1);
        for (auto& [building, locks] : player.BuildingSlots) std::ranges::fill(locks, 0);
        // These are asked for only so that they exist. Recycling and Research hook their LimitWait
        // to changes of the jobs in their constructors, and the limits on waiting depend on that.
        System<DailyIncome>();
        System<Recycling>();
        System<Research>();
    }
    // The place counts from 0 within the department; the slot's own number is a field of the
    // result.
    const DepartmentSlot& Slot(BuildingType department, size_t place) const {
        return *slots.SlotsOf(department)[place];
    }
    // A new card of that kind in that slot.
    std::shared_ptr<Item> Place(const DepartmentSlot& slot, Subcategory kind, std::vector<CharacterStats> stats = {}) {
        // Cards the player already has are passed over, so two calls for the same kind give two
        // different cards. The slot is asked as well, since the kind alone doesn't make a card
        // fit.
        for (const auto& card : System<DatabaseService>().GetAllItems()) {
            if (card->ItemSubCategory() != kind || player.Inventory.HasItem(card->Id()) || !slots.Takes(slot, *card)) {
                continue;
            }
            const auto own = player.GiveCard(card->Id());
            own->ItemStats = std::move(stats);
            EXPECT_TRUE(slots.Equip(slot, own));
            return own;
        }
        throw std::runtime_error("No card fits");
    }
    // The clock jumps by the whole time, but only a tenth of a second is simulated, in which the
    // systems can react.
    void Wait(std::chrono::milliseconds time) {
        world.clock.SetUtcNow(world.clock.UtcNow() + time);
        System<GameClock>().Start();
        world.AdvanceFor(0.1);
    }
    int32_t Cash() const { return user.GetCurrency(Currency::Type::Cash); }
    // The claim is a task, so the world runs for half a second before its result is read.
    bool Collect() {
        const Task<bool> claim = System<Research>().Collect();
        world.AdvanceFor(0.5);
        return claim.Result();
    }

    DepartmentSlots& slots = System<DepartmentSlots>();
};

TEST(ResearchShares, FallToTheRarerPartsFirst) {
    // Epic is served first, then rare, and common gets the remainder. From -20, 80, 40 epic keeps
    // its 40, rare is cut to the 60 that remain, and common ends at 0. An empty list means all
    // common.
    for (const auto& [stored, shown] :
         std::vector<std::pair<std::vector<int32_t>, Research::Shares>>{{{60, 30, 10}, {60, 30, 10}},
                                                                        {{-20, 80, 40}, {0, 60, 40}},
                                                                        {{100, 0, 0}, {100, 0, 0}},
                                                                        {{}, {100, 0, 0}}}) {
        EXPECT_EQ(Research::SharesOf(stored), shown);
    }
}

TEST_F(Laboratory, FindsWhatItsResearchersLookFor) {
    Research& research = System<Research>();
    EXPECT_FALSE(research.Start()) << "nobody is there";
    // Stat names count whatever their case, and fractions are cut: rare is 20 + 10, epic 10, and
    // common the 60 left over. Three researchers need 18 hours, and 30 + 20 percent off leaves 9.
    Place(Slot(RESEARCH_TEAM, 0), Subcategory::RESEARCHER_CHASSIS, {{"Boost_Rare", 20.9f}, {"TIME_research", 30}});
    Place(Slot(RESEARCH_TEAM, 1), Subcategory::RESEARCHER_AERO,
          {{"boost_rare", 10}, {"boost_epic", 10}, {"time_research", 20}});
    Place(Slot(RESEARCH_TEAM, 3), Subcategory::RESEARCHER_CHASSIS);
    EXPECT_EQ(research.GetPlan().duration, hours{9});
    EXPECT_TRUE(research.Start());
    EXPECT_FALSE(research.Start());
    const TimedEvent job = *research.Job();
    // The order is aero, chassis, engine: one, two and none.
    EXPECT_THAT(job.ResearchBlueprints, ElementsAre(1, 2, 0));
    EXPECT_THAT(job.ResearchRarity, ElementsAre(60, 30, 10));

    // Nobody can come meanwhile, but somebody may be taken out.
    const auto late = player.GiveCard(3103);
    EXPECT_FALSE(slots.Equip(Slot(RESEARCH_TEAM, 2), late));
    EXPECT_EQ(slots.FindSlotFor(*late, false), nullptr);
    EXPECT_THAT(BuildingBadges::Of(RESEARCH).slotsToFill, IsEmpty());
    // The job still counts one for aero and two for chassis. Places 1 and 3 match their cards, and
    // the chassis researcher left over is shown in place 0, the first open one without a field.
    player.RemoveItemFromSlot(slots.CardIn(Slot(RESEARCH_TEAM, 0)));
    EXPECT_THAT(research.FieldsOf(job), ElementsAre(Subcategory::RESEARCHER_CHASSIS, Subcategory::RESEARCHER_AERO,
                                                    Subcategory::DEFAULT, Subcategory::RESEARCHER_CHASSIS));

    EXPECT_FALSE(Collect());
    Wait(hours{9});
    EXPECT_EQ(LaboratoryJobs::StateOf(research.Job()), LaboratoryJobs::State::Over);
    const Heard<OnResearchCollected> heard;
    const size_t before = player.Inventory.Items.size();
    EXPECT_TRUE(Collect());
    EXPECT_FALSE(Collect());
    ASSERT_EQ(heard.news.size(), 1u);
    const OnResearchCollected& finds = heard.news.front();
    // A find brings 6 common, 3 rare or 1 epic copy, so the quotients turn copies back into finds:
    // one for each of the three researchers.
    EXPECT_EQ(finds.commonCards / 6 + finds.rareCards / 3 + finds.epicCards, 3);
    EXPECT_GT(player.Inventory.Items.size(), before);
    // Those still seated leave their places when the result is collected.
    EXPECT_EQ(slots.CardIn(Slot(RESEARCH_TEAM, 1)), nullptr);
    EXPECT_EQ(research.Job(), std::nullopt);
}

TEST_F(Laboratory, DrawsByItsShares) {
    const DatabaseService& catalogue = System<DatabaseService>();
    Random random(3);
    std::map<CardRarity, int> found;
    for (int i = 0; i < 300; ++i) {
        // The counts ask for one aero and one engine part, in that order. The stored shares come
        // out as 0, 60, 40, so no engine part may be common, and of 300 about 180 should be rare.
        // The fixed seed makes the run repeatable.
        const Rewards finds =
            Research::Draw({.ResearchBlueprints = {1, 0, 1}, .ResearchRarity = {-20, 80, 40}}, random);
        ASSERT_EQ(finds.size(), 2u);
        EXPECT_EQ(catalogue.GetItemFromInternalDB(finds[0].id)->itemType, InventoryItem::AERO);
        const auto part = catalogue.GetItemFromInternalDB(finds[1].id);
        EXPECT_EQ(part->itemType, InventoryItem::ENGINE);
        // The item type alone isn't enough to make a card a part; its subcategory must be listed
        // for the field too.
        EXPECT_NE(part->subCategory, Subcategory::HEAD_OF_ENGINE);
        EXPECT_EQ(finds[1].count, part->cardRarity == CardRarity::RARE ? 3 : 1);
        ++found[part->cardRarity];
    }
    EXPECT_EQ(found[CardRarity::COMMON], 0);
    EXPECT_NEAR(found[CardRarity::RARE], 180, 30);
}

// An end 300 days ahead is cut to the full time of the job: two researchers at 6 hours each make
// 12, and recycling takes 6.
TEST_F(Laboratory, HasNoLongerToGoThanItTakesInAll) {
    const DateTime ahead = world.clock.UtcNow() + std::chrono::days{300};
    backend->timedEvents.timedEvents = {
        {.ID = TimedEvent::kResearch, .EndTime = ToText(ahead), .ResearchBlueprints = {1, 1, 0}},
        {.ID = TimedEvent::kRecycling, .ItemID = 100, .EndTime = ToText(ahead)}};
    Open();
    const auto left = [&](const auto& job) {
        return std::chrono::round<hours>(job->EndTime - world.clock.UtcNow()).count();
    };
    EXPECT_EQ(left(System<Research>().Job()), 12);
    EXPECT_EQ(left(System<Recycling>().Job()), 6);
}

TEST_F(Laboratory, RecyclesSpareCopies) {
    Recycling& recycling = System<Recycling>();
    EXPECT_FALSE(recycling.Start());
    const auto brake = Place(Slot(RECYCLING, 0), Subcategory::BRAKE, {{"ACCELERATION", 9}});
    brake->SetCount(4);
    const auto sponsor = Place(Slot(RECYCLING, 2), Subcategory::SPONSOR, {{"DAILY_INCOME", 9}});
    sponsor->SetCount(2);
    sponsor->Level = 3;
    // The brake keeps one of its 4 copies, so 3 count at 100 each. The sponsor is at level 3 and
    // gives both of its copies, at 500 each.
    EXPECT_THAT(recycling.ComputeCash(), ElementsAre(300, 0, 1000, 0));
    EXPECT_THAT(player.Inventory.GetEquippedItemsWithoutAnyCar(), IsEmpty()) << "they aren't at work";
    EXPECT_TRUE(recycling.Start());
    EXPECT_FALSE(recycling.Start());
    EXPECT_EQ(std::pair(brake->Count(), sponsor->Count()), std::pair(1, 0));
    EXPECT_FALSE(brake->IsUsed);
    // The copies have left the cards by now, so the same sums must come from the job.
    EXPECT_THAT(recycling.ComputeCash(), ElementsAre(300, 0, 1000, 0));
    EXPECT_FALSE(recycling.Collect());

    FastTrack& hurry = System<FastTrack>();
    user.SetCurrency(Currency::Credits(1000));
    EXPECT_TRUE(hurry.Finish(*recycling.Job()));
    EXPECT_TRUE(recycling.Collect());
    EXPECT_FALSE(recycling.Collect());
    EXPECT_EQ(Cash(), 1300);

    brake->SetCount(4);
    slots.Equip(Slot(RECYCLING, 0), brake);
    EXPECT_TRUE(recycling.Start());
    // This round runs out by itself. FastTrack hasn't cancelled its notice, which leaves that to
    // the collecting.
    Wait(Recycling::kTime);
    EXPECT_TRUE(recycling.Collect());
    EXPECT_TRUE(System<Notifications>().Pending().empty()) << "nothing calls him back for it any more";
}

TEST_F(Laboratory, KeepsJobsApartThatAreAlike) {
    const std::string end = ToText(Now() - hours{1});
    // Three copies at 100 match the 300 in ItemID, so Collect sees no difference between the two.
    const TimedEventsStruct recycled{
        .ID = TimedEvent::kRecycling, .ItemID = 300, .EndTime = end, .ResearchRarity = {3, 0, 0, 0}};
    const TimedEventsStruct searched{
        .ID = TimedEvent::kResearch, .ItemID = -1, .EndTime = end, .ResearchBlueprints = {1, 0, 0}};
    backend->timedEvents.timedEvents = {recycled, searched, recycled, searched};
    Open();
    Recycling& recycling = System<Recycling>();
    const int32_t before = Cash();
    // There are two jobs of each kind, alike in all that is set here. A collection may end just
    // one of them, so the third finds nothing, and the cash grows by twice 300.
    for (const bool isThere : {true, true, false}) {
        EXPECT_EQ(recycling.Collect(), isThere);
        EXPECT_EQ(Collect(), isThere);
    }
    EXPECT_EQ(Cash(), before + 600);

    TimedJobs& jobs = System<TimedJobs>();
    // Kind, item and end are the same in both. If jobs were matched by those alone, the advert for
    // the first would shorten the second.
    const TimedEvent first{.EventID = TimedEvent::kRecycling, .ItemID = 300, .EndTime = Now() + hours{3}};
    const TimedEvent second{.EventID = first.EventID, .ItemID = first.ItemID, .EndTime = first.EndTime};
    jobs.AddTimedEvent(first);
    jobs.ClearEvent(first);
    jobs.AddTimedEvent(second);
    System<FastTrack>().ShortenByAdvert(first);
    EXPECT_EQ(recycling.Job()->EndTime, second.EndTime) << "the advert was for the one before it";
}

TEST_F(Laboratory, WhatIsHurriedForCreditsIsRecorded) {
    System<AnalyticsService>().IsAnalyticsStarted = true;
    user.SetCurrency(Currency::Credits(1000));
    const std::string car = System<DatabaseService>().GetItemFromInternalDB(1014)->name;
    for (const auto& [kind, item, source, key, subject] :
         {std::tuple(TimedEvent::kConstruction, 4, "construction", "fasttrack_facility", std::string("MARKETING")),
          std::tuple(TimedEvent::kDelivery, 1014, "delivery", "fasttrack_cardelivery", car)}) {
        // The job needs time left, because Finish records nothing at a price of zero.
        const TimedEvent job{.EventID = kind, .ItemID = item, .EndTime = Now() + hours(3)};
        System<TimedJobs>().AddTimedEvent(job);
        ASSERT_TRUE(System<FastTrack>().Finish(job));
        // Recording is the last thing Finish does, so the latest event is the one to look at.
        const JsonValue sent = System<AnalyticsClient>().events.back().attributes;
        EXPECT_EQ(sent.Find("fasttrack_source")->AsText(), source);
        EXPECT_EQ(sent.Find(key)->AsText(), subject);
    }
}

// Whatever ends the visit, what lies in the recycler is at rest again.
TEST_F(Laboratory, KeepsNoCardsInItsRecycler) {
    const auto brake = Place(Slot(RECYCLING, 0), Subcategory::BRAKE);
    brake->SetCount(4);
    // Two ways of clearing the recycler are tried in turn: emptying it, and putting all slots in
    // order after the card has gone back in.
    slots.EmptyRecycler();
    EXPECT_FALSE(brake->IsUsed);
    slots.Equip(Slot(RECYCLING, 0), brake);
    brake->IsUsable = true;
    slots.PutInOrder();
    EXPECT_EQ(std::pair(brake->IsUsed, brake->Slot), std::pair(false, 0)) << "also in no other slot";
}

class Merchandise : public Laboratory {
protected:
    Merchandise() {
        System<Resources>().Put("Scenes/HQ", std::make_shared<const Template>("HQ", "<Scene/>"));
        world.scenes.Load("HQ", LoadMode::Additive);
        Place(Slot(MERCHANDISING, 0), Subcategory::MERCHANDISING, {{"DAILY_INCOME", 100.9f}, {"CAPACITY", 20}});
        Place(Slot(MERCHANDISING, 1), Subcategory::MERCHANDISING, {{"daily_income", 50}});
        Place(Slot(MERCHANDISING, 3), Subcategory::MARKETING_DEVELOPER, {{"DAILY_INCOME_multiplier", 10}});
        player.Part<RaceMemory>().YesterdayRaceCompeted = 3;
    }
    std::optional<DailyIncome::Day> Waiting() const { return System<DailyIncome>().Waiting(); }
    // Days count from the date on which the test began, so the clock can go back as well as ahead.
    void SetClock(int days) {
        world.clock.SetUtcNow(today + std::chrono::days{days});
        System<GameClock>().Start();
    }
    const DateTime today = world.clock.UtcNow();
};

TEST_F(Merchandise, PaysAsMuchAsItsCardsShow) {
    const auto day = Waiting();
    ASSERT_TRUE(day);
    // Incomes of 100 and 50 with 10 percent on top make 165; a capacity of 20 for each of
    // yesterday's 3 races makes 60.
    EXPECT_EQ(day->amount, 165 + 60);
    EXPECT_EQ(BuildingBadges::Of(MARKETING).Shown(), BuildingBadges::Badge::Income);
    EXPECT_FALSE(BuildingBadges::Of(FACTORY).hasIncome);
    ASSERT_EQ(day->shares.size(), 2u);
    // The card with the multiplier has no share of its own. The two merchandising cards split the
    // whole sum, with nothing lost to rounding.
    EXPECT_EQ(day->shares[0].amount + day->shares[1].amount, day->amount);
    EXPECT_EQ(day->shares[0].slot, Slot(MERCHANDISING, 0).number);
    EXPECT_GT(day->shares[0].amount, day->shares[1].amount);
}

TEST_F(Merchandise, PaysOnceForEachDate) {
    int32_t paid = 0;
    // Seven visits fall on four dates: 0, 1, 365 and 2. Remembering only the latest paid date
    // wouldn't do, as day 2 comes after day 365 was paid and must still pay.
    for (const int days : {0, 1, 0, 365, 0, 1, 2}) {
        SetClock(days);
        const auto day = Waiting();
        if (!day) continue;
        EXPECT_TRUE(System<DailyIncome>().Collect(*day));
        EXPECT_FALSE(System<DailyIncome>().Collect(*day)) << "a second tap";
        ++paid;
    }
    EXPECT_EQ(paid, 4);
    EXPECT_EQ(Cash(), 4 * 225);
    // Seen before midnight, and collected behind it.
    SetClock(5);
    const auto evening = Waiting();
    SetClock(6);
    // The day seen in the evening carries its amount, so a card taken out since doesn't lower it.
    // The new date is still to be paid after that.
    player.RemoveItemFromSlot(slots.CardIn(Slot(MERCHANDISING, 0)));
    EXPECT_TRUE(System<DailyIncome>().Collect(*evening));
    EXPECT_EQ(Cash(), 5 * 225);
    EXPECT_TRUE(Waiting());
}

TEST_F(Merchandise, PaysNothingOnADayThatBeganWithoutIt) {
    const Heard<OnDailyIncomeWaiting> heard;
    world.AdvanceFor(3);
    // Three seconds go by, yet the news comes only once.
    EXPECT_EQ(heard.news.size(), 1u);
    const ItemList cards = player.Inventory.GetEquipedItemsByType(InventoryItem::MARKETING);
    for (const auto& card : cards) player.RemoveItemFromSlot(card);
    // While a screen holds back the saves, empty slots don't cost the player his day.
    SaveHold screen = player.HoldSavesForScreen();
    world.AdvanceFor(3);
    slots.Equip(Slot(MERCHANDISING, 0), cards[0]);
    EXPECT_TRUE(Waiting()) << "he has only moved his cards";
    player.RemoveItemFromSlot(cards[0]);
    // Now the slots are empty with no hold in place, so the day is given up, and a card put back
    // later doesn't restore it. The next date starts afresh.
    screen.reset();
    world.AdvanceFor(3);
    slots.Equip(Slot(MERCHANDISING, 0), cards[0]);
    EXPECT_FALSE(Waiting());
    SetClock(1);
    EXPECT_TRUE(Waiting());
}

} // namespace
} // namespace torvane
