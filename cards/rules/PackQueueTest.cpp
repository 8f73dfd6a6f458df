/*
 * Checks what PackQueue keeps, marks as new and lights up, and which car ChooseCarToShow picks.
 * Cards go in through the queue's public methods; the tests read the entries back with Take and
 * look at inventory, settings and log for the rest. What counts as new depends on what was given
 * before, so the order of the steps matters.
 */
#include "cards/rules/CarToShow.h"
#include "cards/rules/PackQueue.h"
#include "engine/platform/Settings.h"
#include "player/PlayerFixture.h"
#include "player/cards/GarageMemory.h"

namespace torvane {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

class Packs : public PlayerTest {
protected:
    Packs() {
        Start();
        Arrive();
    }
    // 0 also for what the inventory doesn't have, like the joker 101.
    int32_t CountOf(int32_t id) const {
        const auto card = player.Inventory.GetItemById(id);
        return card ? card->Count() : 0;
    }
    ItemList Cars(const std::vector<int32_t>& ids) const {
        ItemList cars;
        for (const int32_t id : ids) cars.push_back(System<DatabaseService>().GetItemFromDB(id));
        return cars;
    }

    // Bound before the constructor's body calls Start, and still used after a second Start: the
    // queue object has to outlast both.
    PackQueue& queue = System<PackQueue>();
};

TEST_F(Packs, AreShownInTheOrderInWhichTheyCame) {
    GarageMemory& memory = player.Part<GarageMemory>();
    int additions = 0;
    queue.added.Add(world.scenes.Active().Create("Listener"), [&] { ++additions; });
    queue.AddIndividualCardsToQueue({4001, 101, 4001, 4003});
    EXPECT_EQ(CountOf(4001), 2);
    EXPECT_EQ(CountOf(101), 0) << "a joker is no card of the inventory";
    EXPECT_TRUE(memory.JokersPerCarCategory.empty() || memory.JokersPerCarCategory[1] == 0);
    player.GiveCard(4002);
    // 4002 is owned once and is once in the pack, so it is new; 4001 is owned twice but only once
    // in the pack, so it isn't.
    queue.AddBoosterToQueue({4002, 4001}, "GOLD");
    EXPECT_EQ(CountOf(4002), 1) << "the draw has given it";

    const NewCards loose = queue.Take();
    EXPECT_THAT(loose.itemIds, ElementsAre(4001, 101, 4001, 4003));
    EXPECT_THAT(loose.newlyUnlockedCards, ElementsAre(4001));
    EXPECT_EQ(loose.textureName, "");
    const NewCards pack = queue.Take();
    EXPECT_EQ(pack.textureName, "GOLD");
    EXPECT_THAT(pack.newlyUnlockedCards, ElementsAre(4002)) << "the other one was new in the entry before";
    EXPECT_TRUE(queue.IsEmpty());
    // One signal for each entry, however many cards it has.
    EXPECT_EQ(additions, 2);
    player.LevelUpItem(player.Inventory.GetItemById(4003));
    queue.AddIndividualCardsToQueue({4003});
    EXPECT_THAT(queue.Take().newlyUnlockedCards, testing::IsEmpty()) << "its first copy went into its level";
}

TEST_F(Packs, LightTheWayToTheirCards) {
    player.Part<GarageMemory>().PurchasedCars = {1014};
    const Settings& settings = System<Settings>();
    const auto lit = [&](const std::vector<std::string>& keys) {
        std::vector<std::string> found;
        std::ranges::copy_if(keys, std::back_inserter(found),
                             [&](const auto& key) { return settings.GetInt(key) == 1; });
        return found;
    };
    const std::vector<std::string> keys{
        "HighlightGR0",         "HighlightGR4", "FACTORYhasNewCard", "DRIVERhasNewCard-1", "ShouldHighlightWorkshop",
        "ShouldAutoOpenTrading"};
    queue.AddIndividualCardsToQueue({1014, 2100});
    EXPECT_THAT(lit(keys), ElementsAre("HighlightGR0", "FACTORYhasNewCard"));
    // Nothing puts the earlier hints out, so they are expected again. The workshop joins them
    // because 1027, unlike 1014, hasn't been purchased.
    queue.AddIndividualCardsToQueue({1027});
    EXPECT_THAT(lit(keys), ElementsAre("HighlightGR0", "HighlightGR4", "FACTORYhasNewCard", "ShouldHighlightWorkshop"));
    queue.AddIndividualCardsToQueue({4047});
    EXPECT_EQ(settings.GetInt("ShouldAutoOpenTrading"), 1);
}

TEST_F(Packs, NeitherHoldWhatNobodyKnowsNorOutliveTheirPlayer) {
    // Nothing is left of this pack once 7 is dropped, and the empty list below logs nothing: hence
    // one error and no entry.
    queue.AddBoosterToQueue({7}, "GOLD");
    queue.AddIndividualCardsToQueue({});
    EXPECT_TRUE(queue.IsEmpty());
    EXPECT_THAT(log.Texts(Log::Level::Error), ElementsAre(HasSubstr("7 can't be shown")));
    // 4001 stays in the queue, so that the next Start has something to clear.
    queue.AddIndividualCardsToQueue({4001, 7});
    Start();
    EXPECT_TRUE(queue.IsEmpty());
    queue.AddIndividualCardsToQueue({4005});
    EXPECT_THAT(queue.Take().itemIds, ElementsAre(4005));
}

TEST_F(Packs, LeadToTheCarThatIsNearestToBeingUnlocked) {
    player.GiveCard(1009, 2);
    player.GiveCard(1002, 1);
    struct Case {
        std::vector<int32_t> cars;
        int32_t shown;
    };
    // A shown id of 0 means that no car was chosen. 1009 has been given twice and wins over 1002,
    // given once; 4001 is no car, which leaves its list without a choice and logs the error
    // expected below.
    for (const Case& cars : std::vector<Case>{
             {{}, 0}, {{1016}, 1016}, {{1016, 4001}, 0}, {{1016, 1002, 1009}, 1009}, {{1002, 1014, 1016}, 1002}}) {
        const auto chosen = ChooseCarToShow(Cars(cars.cars));
        EXPECT_EQ(chosen ? chosen->Id() : 0, cars.shown) << testing::PrintToString(cars.cars);
    }
    EXPECT_THAT(log.Texts(Log::Level::Error), ElementsAre(HasSubstr("is not an inventory item of type CAR.")));
    const ItemList cars = Cars({1016, 1027});
    cars[1]->Level = 2;
    EXPECT_EQ(ChooseCarToShow(cars)->Id(), 1016) << "the other one is his already";
}

} // namespace
} // namespace torvane
