/*
 * Loads a stored old game, lets the records read it, saves it and compares the written document
 * with the old one. The clock is set and the car is added before Start, and the records are asked
 * for before the save. Values that were there must come back as the same text, and new names must
 * be exactly the five listed.
 */
#include "cards/rules/DraftMemory.h"
#include "cards/rules/PackMemory.h"
#include "cards/rules/SignInRewards.h"
#include "core/content/RacingContent.h"
#include "events/rules/EventMemory.h"
#include "hq/rules/HeadquartersMemory.h"
#include "player/PlayerFixture.h"
#include "player/buildings/BuildingMemory.h"
#include "player/cards/GarageMemory.h"
#include "player/money/MoneyMemory.h"
#include "player/progress/CareerMemory.h"
#include "player/races/RaceMemory.h"
#include "player/social/FriendMemory.h"
#include "player/social/TradeMemory.h"
#include "player/time/GiftMemory.h"
#include "player/time/SeasonMemory.h"
#include "player/time/TestDriveMemory.h"
#include "progression/rules/QuestMemory.h"
#include "shop/rules/ShopMemory.h"

#include <fstream>

namespace torvane {
namespace {

// Asks for each record once and drops the result. The fold over the comma runs the calls from left
// to right.
template <class... Parts>
void ReadParts(UserService& player) {
    (player.Part<Parts>(), ...);
}

// Stored by the first version, with every member set. All records together read it and write it back.
TEST_F(PlayerTest, HasAllThatAnOldGameHad) {
    std::ostringstream text;
    text << std::ifstream(TORVANE_SOURCE_DIR "/app/tests/SavedGame.json").rdbuf();
    const JsonValue old = JsonValue::Parse(text.str());
    backend->document.Read(old);
    world.clock.SetUtcNow(*ParseDate("2026-01-01T03:00"));
    System<RacingContent>().cars.Add({.Id = 1014, .Liveries = {101401, 101402}});
    Start();
    ReadParts<BuildingMemory, CareerMemory, DraftMemory, EventMemory, FriendMemory, GarageMemory, GiftMemory,
              HeadquartersMemory, MoneyMemory, PackMemory, QuestMemory, RaceMemory, SeasonMemory, ShopMemory,
              SignInMemory, TestDriveMemory, TradeMemory>(player);
    Arrive();
    player.RequestSaveUser();
    world.AdvanceFor(2);

    EXPECT_EQ(backend->saves, 1);
    std::vector<std::string> added;
    for (const auto& [name, value] : backend->document.Write().AsObject()) {
        // Compares by name and as written text, so a number written in another way would fail too.
        // A name that the old game lacks goes to the list instead.
        const JsonValue* before = old.Find(name);
        if (before) EXPECT_EQ(value.Write(), before->Write()) << name;
        if (!before) added.push_back(name);
    }
    EXPECT_THAT(added, testing::UnorderedElementsAre("LentCarForm", "DivisionToCelebrate", "PaidSales",
                                                     "UnseenBuildings", "UnseenCards"));
}

} // namespace
} // namespace torvane
