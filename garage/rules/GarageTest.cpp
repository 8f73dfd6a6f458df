/*
 * Checks the garage rules against a started player and the catalogue: what a car is to him, how it
 * comes, where it stands, what the car shop opens with and where jokers go. The fixture gives each
 * catalogue car two liveries and leaves him with car 1014. Tests change the inventory or the
 * GarageMemory directly, call the rules and compare both stores. ExpectOrder holds the invariants
 * of the places and is called after the changes that could break them.
 */
#include "core/content/RacingContent.h"
#include "core/kinds/LiveryId.h"
#include "garage/rules/CarShopCars.h"
#include "garage/rules/GarageManager.h"
#include "garage/rules/JokerBlueprints.h"
#include "player/PlayerEvents.h"
#include "player/PlayerFixture.h"
#include "player/cards/GarageMemory.h"

#include <set>

namespace torvane {
namespace {

using enum CarUnlockStatus;
using testing::ElementsAre;
using testing::IsEmpty;

// A player past the tutorial with one car, 1014.
class Garage : public PlayerTest {
protected:
    // The liveries have to be in the content before PutInOrder, because Wear takes a car's first
    // one from there. The threshold is fetched by a task that nobody awaits, so the world's time
    // moves on to let it finish.
    Garage() {
        Start();
        for (const auto& car : Catalogue().GetAllCars()) {
            const int32_t livery = LiveryIdOf(car->Id(), 1);
            System<RacingContent>().cars.Add({.Id = car->Id(), .Liveries = {livery, livery + 1}});
        }
        garage.PutInOrder();
        Forget(garage.LoadMissingBlueprintsThreshold());
        world.AdvanceFor(1);
    }
    const DatabaseService& Catalogue() const { return System<DatabaseService>(); }
    // Cars that can be had, the lowest category first.
    std::vector<int32_t> Cars(size_t count) const {
        // Car 1014 leads and isn't repeated. Fewer than count come back when the catalogue has no
        // more, so a large count asks for all of them.
        std::vector<int32_t> cars{1014};
        for (const auto& car : Catalogue().GetAllCars()) {
            if (!car->Inactive() && car->Id() != cars.front() && cars.size() < count) cars.push_back(car->Id());
        }
        return cars;
    }
    // With so many blueprints too few.
    std::shared_ptr<Item> Gather(int32_t id, int32_t missing) {
        // The count is set outright, whatever the card brought: a threshold of 10 with 3 missing
        // gives 7.
        const auto car = player.GiveCard(id);
        car->SetCount(car->CardThreshold - missing);
        return car;
    }
    int32_t Driven() const { return player.Inventory.GetEquippedCar()->Id(); }
    // Every car stands once, the driven one first, and the garage is full before anything waits.
    void ExpectOrder(size_t count) const {
        const std::vector<int32_t>& cars = player.Part<GarageMemory>().PurchasedCars;
        EXPECT_EQ(cars.size(), count);
        // A set drops repeats, so equal sizes mean that no car stands twice.
        EXPECT_EQ(std::set(cars.begin(), cars.end()).size(), count);
        EXPECT_EQ(cars.front(), Driven());
        // The record can't show a second car with the used flag, so the inventory is asked.
        EXPECT_EQ(player.Inventory.GetEquipedItemsByType(InventoryItem::CAR).size(), 1u);
        EXPECT_EQ(garage.CarsAtHome().size(), std::min(count, GarageManager::MAXGARAGECARS));
        // Home and reserve, one after the other, must give the record again in the same order.
        std::vector<int32_t> all = garage.CarsAtHome();
        std::ranges::copy(garage.CarsInReserve(), std::back_inserter(all));
        EXPECT_EQ(all, cars);
    }

    GarageManager& garage = System<GarageManager>();
};

TEST_F(Garage, TellsWhatACarIsToThePlayer) {
    // Hands over the catalogue's entry, so the manager has to find the player's own copy by
    // itself.
    const auto status = [this](int32_t id) { return garage.GetCarUnlockStatus(*Catalogue().GetItemFromDB(id)); };
    const std::vector<int32_t> cars = Cars(99);
    // A car of category 4, whose turn hasn't come in the player's league. It is dereferenced
    // below, so the catalogue must have one.
    const auto hyper =
        std::ranges::find_if(cars, [&](int32_t id) { return Catalogue().GetItemFromDB(id)->GTcategory() == 4; });
    EXPECT_EQ(status(1014), OWNED);
    // The starting car isn't noted as raced yet, which is why it was only OWNED above. Index 0 is
    // its category.
    player.Part<GarageMemory>().PayToPlayCars = {1014};
    EXPECT_EQ(status(1014), EQUIPPED);
    EXPECT_EQ(garage.GetCarUnlockStatus(*Catalogue().GetItemFromDB(1014), 100101), OWNED) << "it wears another livery";

    const int32_t car = cars[1];
    EXPECT_EQ(status(car), GATHERING_BLUEPRINTS);
    // The count goes from 3 missing to 2 and then to 0, which crosses both borders: 3 is still too
    // many to buy, 2 can be bought, and with none missing the car waits to be unlocked.
    const auto card = Gather(car, 3);
    EXPECT_EQ(status(car), GATHERING_BLUEPRINTS);
    card->AddCard(1, {});
    EXPECT_EQ(status(car), BLUEPRINT_PURCHASE_TRIGGER);
    EXPECT_THAT(garage.CarsToUnlock(), IsEmpty());
    card->AddCard(2, {});
    EXPECT_EQ(status(car), WAITING_UNLOCK);
    EXPECT_THAT(garage.CarsToUnlock(), ElementsAre(card));
    EXPECT_EQ(status(cars[2]), GATHERING_BLUEPRINTS);
    // He has no card of this car; the promise alone makes it ready.
    garage.Overrides.AddCarUnlockOverride(cars[2], {});
    EXPECT_EQ(status(cars[2]), WAITING_UNLOCK);
    EXPECT_EQ(status(*hyper), WAITING_CATEGORY_UNLOCK);

    // The first choice is checked before league and cards: the complete car becomes a first car,
    // and the one that waited for its category is locked.
    player.SetTutorialStep(TutorialState::FIRST_CAR_CHOICE);
    EXPECT_EQ(status(car), FIRST_CAR_UNLOCK);
    EXPECT_EQ(status(*hyper), LOCKED);
}

TEST_F(Garage, ACarComesWholeAndIsDriven) {
    GarageMemory& memory = player.Part<GarageMemory>();
    struct Hearer : Tracked {
        Hearer() { System<EventService>().AddListener(*this, &Hearer::Hear); }
        void Hear(const OnCarObtained& news) { heard.push_back(news.item->Id()); }
        std::vector<int32_t> heard;
    } hearer;
    const std::vector<int32_t> cars = Cars(3);
    const auto car = garage.ObtainCar(cars[1]);
    // He had no card of it, so Complete fills the count to exactly the threshold and brings the
    // car to level 2.
    EXPECT_EQ(std::tuple(car->Level, car->Count()), std::tuple(2, car->CardThreshold));
    EXPECT_EQ(memory.UsedLiveries.at(cars[1]), LiveryIdOf(cars[1], 1)) << "its first one";
    EXPECT_THAT(memory.OwnedLiveries, testing::Contains(LiveryIdOf(cars[1], 1)));
    EXPECT_EQ(memory.LastCarUsed, cars[1]);
    EXPECT_EQ(memory.PayToPlayCars.at(0), cars[1]);
    EXPECT_TRUE(player.Inventory.GetItemById(1014)->IsUsable) << "it can be taken again";
    // Obtained again, the car gains no level, but the news goes out once more, so it is heard
    // twice. The unknown 999 returns before any event.
    garage.ObtainCar(cars[1]);
    EXPECT_EQ(car->Level, 2);
    EXPECT_EQ(garage.ObtainCar(999), nullptr);
    EXPECT_THAT(hearer.heard, ElementsAre(cars[1], cars[1]));
    ExpectOrder(2);

    // With 5 blueprints missing and no entry in the record the car isn't purchased, so Equip must
    // leave the driven one alone.
    Gather(cars[2], 5);
    garage.Equip(cars[2]);
    EXPECT_EQ(Driven(), cars[1]) << "it isn't his yet";
}

TEST_F(Garage, APromisedCarComesInItsLivery) {
    // The number of the first one stands in the other's livery.
    garage.Overrides.AddCarUnlockOverride(1010, {101001, 101002});
    garage.Overrides.AddCarUnlockOverride(1001, {100102});
    // Promised twice but noted once, as the settings show.
    garage.Overrides.AddCarUnlockOverride(1001, {100102});
    Settings& settings = System<Settings>();
    EXPECT_EQ(settings.GetString("CarUnlockOverrideCarIDs"), "1010#1001");
    EXPECT_EQ(settings.GetString("CarUnlockOverrideLiveryIDs"), "101001#101002#100102");
    // The promises belong to the player's id: under another they vanish, and they are back when it
    // is restored.
    const std::string team = std::exchange(user.PlayerId, "another");
    EXPECT_FALSE(garage.Overrides.HasCarUnlockOverride(1001)) << "it wasn't promised to this team";
    // Written past AddCarUnlockOverride, so 1003 has no owner noted and counts for whoever plays.
    settings.SetString("CarUnlockOverrideCarIDs", "1010#1001#1003");
    EXPECT_TRUE(garage.Overrides.HasCarUnlockOverride(1003)) << "an earlier version noted nobody";
    settings.SetString("CarUnlockOverrideCarIDs", "1010#1001");
    user.PlayerId = team;
    garage.UnlockCar(1001);
    EXPECT_EQ(player.Part<GarageMemory>().UsedLiveries.at(1001), 100102);
    EXPECT_TRUE(garage.Overrides.HasCarUnlockOverride(1001)) << "the record that has the car isn't saved yet";
    garage.PutInOrder();
    // With 1001 its livery 100102 goes too, while 101001 stays although it ends in the same
    // digits.
    EXPECT_EQ(settings.GetString("CarUnlockOverrideCarIDs"), "1010");
    EXPECT_EQ(settings.GetString("CarUnlockOverrideLiveryIDs"), "101001#101002");
}

TEST_F(Garage, TwelveCarsKeepTheirPlaces) {
    const std::vector<int32_t> cars = Cars(12);
    for (size_t i = 1; i < cars.size(); ++i) {
        // Gives the cars different times of arrival, which the sort by recentness can tell apart.
        world.AdvanceFor(1);
        const int32_t before = Driven();
        garage.ObtainCar(cars[i]);
        EXPECT_EQ(Driven(), cars[i]);
        // With i = 8 there are nine cars and nobody waits. With i = 9 the tenth comes, and from
        // then on the car driven before goes to the end of the reserve.
        EXPECT_EQ(!garage.CarsInReserve().empty() && garage.CarsInReserve().back() == before, i >= 9);
        ExpectOrder(i + 1);
    }
    for (int step = 0; step < 200; ++step) {
        // The draws index twelve cars and the three in reserve, so the upper bound must be
        // exclusive. The remainder by 9 below folds the place onto the cars at home.
        const size_t place = static_cast<size_t>(world.random.Range(0, 12));
        const int32_t reserve = garage.CarsInReserve()[static_cast<size_t>(world.random.Range(0, 3))];
        // The car drawn at home may be the driven one, so this also covers the exchange that
        // passes through Equip.
        if (step % 3 == 0) {
            garage.ExchangeCars(garage.CarsAtHome()[place % 9], reserve);
            EXPECT_THAT(garage.CarsAtHome(), testing::Contains(reserve));
        } else {
            garage.Equip(cars[place]);
            EXPECT_EQ(Driven(), cars[place]);
        }
        ExpectOrder(12);
    }
    // Putting a garage in order that is in order already must not move anybody, not even in the
    // reserve.
    const std::vector<int32_t> reserve = garage.CarsInReserve();
    garage.PutInOrder();
    EXPECT_EQ(garage.CarsInReserve(), reserve);
    ExpectOrder(12);
}

TEST_F(Garage, TheRingTurnsByOneCar) {
    GarageMemory& memory = player.Part<GarageMemory>();
    using enum GarageManager::SlideDirection;
    // Four cars don't reach the turn of the ring, six go round it, and eleven leave two in reserve
    // that must not take part.
    for (const size_t count : {4u, 6u, 11u}) {
        for (const int32_t car : Cars(count)) garage.ObtainCar(car);
        const std::vector<int32_t> before = memory.PurchasedCars;
        const auto expect = [&](std::vector<size_t> places) {
            // The places count from 1 and name where a car stood before the turn. A list shorter
            // than the garage checks only the front.
            for (size_t i = 0; i < places.size(); ++i) EXPECT_EQ(memory.PurchasedCars[i], before[places[i] - 1]) << i;
            ExpectOrder(count);
        };
        garage.MoveCar(RIGHT);
        // After place 4 the ring goes on at the last place at home: 6 of six cars, 9 of eleven.
        expect(count == 4 ? std::vector<size_t>{2, 3, 4, 1} : std::vector<size_t>{2, 3, 4, std::min(count, 9ul), 1, 5});
        garage.MoveCar(LEFT);
        EXPECT_EQ(memory.PurchasedCars, before);
        garage.MoveCar(LEFT);
        // The ring of six is 1 2 3 4 6 5, so to the left the car from place 5 comes to the front.
        if (count == 6) expect({5, 1, 2, 3, 6, 4});
    }
}

TEST_F(Garage, WhatIsStoredIsPutInOrder) {
    GarageMemory& memory = player.Part<GarageMemory>();
    const std::vector<int32_t> cars = Cars(12);
    for (const int32_t id : cars) garage.ObtainCar(id);
    const auto unfinished = Gather(Cars(13).back(), 2);
    // One is named twice, one not at all, one has lost its card, one is still at level 1, and nobody drives.
    memory.PurchasedCars = {cars[4], cars[4], cars[1], cars[2], cars[3], cars[5],
                            cars[6], cars[7], cars[8], cars[9], cars[10]};
    // Car 77 isn't in the record and must drop out; cars[2] is named twice and must wait once.
    memory.CarsInReserve = {cars[2], 77, cars[2]};
    std::erase(player.Inventory.Items, player.Inventory.GetItemById(cars[5]));
    player.Inventory.GetItemById(cars[6])->Level = 1;
    for (const auto& item : player.Inventory.Items) item->IsUsed = false;
    // The only car with the flag is now one that isn't his, and it must lose it.
    unfinished->IsUsed = unfinished->IsUsable = true;
    garage.PutInOrder();
    // cars[0] and cars[11] aren't named above and return by their level; cars[5] is given a new
    // card.
    ExpectOrder(12);
    EXPECT_THAT(garage.CarsInReserve(), testing::Contains(cars[2]));
    for (const int32_t id : {cars[5], cars[6]}) EXPECT_EQ(player.Inventory.GetItemById(id)->Level, 2);
    EXPECT_FALSE(unfinished->IsUsed);
}

TEST_F(Garage, TheCarShopOpensWhereSomethingIsToBeDone) {
    const CarShopCars shop;
    // Asks the shop afresh each time, since its choice follows the cards that he has at that
    // moment.
    const auto first = [&](std::optional<int32_t> wanted = {}) {
        const ItemList cars = shop.GetCars();
        return cars[shop.ChooseCarToDisplay(cars, wanted)]->Id();
    };
    const ItemList all = shop.GetCars();
    // Pointers are compared, so an equal catalogue entry wouldn't pass.
    EXPECT_EQ(all.front(), player.Inventory.GetItemById(1014)) << "his own copy, the driven car first";
    EXPECT_TRUE(std::ranges::is_sorted(all, {}, &Item::GTcategory));
    std::vector<int32_t> others;
    for (const auto& car : all) {
        if (car->GTcategory() == 0 && car->Id() != 1014) others.push_back(car->Id());
    }
    Gather(others[0], 1);
    EXPECT_EQ(first(), 1014) << "one alone isn't worth it";
    Gather(others[1], 1);
    Gather(others[2], 2);
    // Several cars are near their end now, and the two that lack one blueprint go before the one
    // that lacks two.
    EXPECT_THAT(first(), testing::AnyOf(others[0], others[1]));
    player.Inventory.GetItemById(others[2])->AddCard(2, {});
    EXPECT_EQ(first(), others[2]) << "it waits to be unlocked";
    EXPECT_EQ(first(others[0]), others[0]);
    // Car 77 isn't among those in the shop, so the wish is passed over.
    EXPECT_EQ(first(77), others[2]);
}

TEST_F(Garage, JokersGoToACarThatLacksBlueprints) {
    GarageMemory& memory = player.Part<GarageMemory>();
    JokerBlueprints jokers;
    // Three jokers for category 0 and two for category 1.
    memory.JokersPerCarCategory = {3, 2, 0, 0, 0};
    ASSERT_EQ(jokers.FindCategory(), 0);
    const ItemList choice = jokers.GetCars(0);
    EXPECT_EQ(FindItem(choice, 1014), nullptr);
    EXPECT_EQ(jokers.ConsumeJokers(1014), nullptr) << "he has it";
    const auto car = jokers.ConsumeJokers(choice.back()->Id(), 3);
    // Asserted, because the lines below dereference the car.
    ASSERT_NE(car, nullptr);
    EXPECT_EQ(car->Count(), 3);
    // All three jokers of the category are spent, so nothing more is given.
    EXPECT_EQ(jokers.ConsumeJokers(car->Id()), nullptr);
    EXPECT_EQ(jokers.GetCars(0).front(), car) << "his own copy, the nearest to its end";

    // Once he has all cars of category 1, FindCategory exchanges its two jokers. They come back as
    // two cards of a single car, hence the threshold plus 2 below.
    for (const auto& other : jokers.GetCars(1)) garage.ObtainCar(other->Id());
    EXPECT_EQ(jokers.FindCategory(), std::nullopt);
    EXPECT_THAT(memory.JokersPerCarCategory, testing::Each(0));
    const ItemList spare = player.Inventory.GetSurplusBlueprints();
    ASSERT_EQ(spare.size(), 1u) << "in place of both";
    EXPECT_EQ(spare.front()->Count(), spare.front()->CardThreshold + 2);
}

} // namespace
} // namespace torvane
