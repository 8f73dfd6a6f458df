/*
 * Checks which messages the staff brings up, who speaks them and when they stop being true. The
 * fixture finishes constructions at once and reads the subjects through CheckNewMessages, which
 * also uses up the first check of the record. The tests therefore depend on the order of their
 * calls, and Keep followed by Start shows what outlasts a restart.
 */
#include "hq/rules/StaffMessages.h"
#include "player/PlayerFixture.h"
#include "player/money/Sponsorship.h"

namespace torvane {
namespace {

using enum BuildingType;
using enum HqFacilitiesMessageCondition;

class Staff : public PlayerTest {
protected:
    Staff() {
        Start();
        Arrive();
    }
    // The construction has to exist before it can be found and set done, so the building is
    // created first.
    void Build(BuildingType type) {
        creation.CreateBuilding(type);
        System<TimedJobs>().SetEventDone(*creation.FindConstruction(type));
    }
    std::vector<BuildingType> Subjects() {
        std::vector<BuildingType> subjects;
        for (const Message& message : staff.CheckNewMessages()) subjects.push_back(message.building);
        return subjects;
    }

    CreationService& creation = System<CreationService>();
    StaffMessages& staff = System<StaffMessages>();
};

TEST_F(Staff, TellsOfABuildingUntilItIsSeen) {
    Build(DRIVER);
    Build(TRAINING);
    Build(ENGINE);
    const std::vector<Message> messages = staff.CheckNewMessages();
    ASSERT_EQ(messages.size(), 3u);
    EXPECT_EQ(messages[0].condition, BUILDING_DONE);
    EXPECT_EQ(messages[1].condition, DEPARTMENT_DONE);
    EXPECT_EQ(messages[1].crewItem->Id(), 3010) << "nobody works there yet";
    EXPECT_TRUE(staff.CheckCondition(messages[0]));
    // Seeing the building covers TRAINING too, which is why only ENGINE is left after the restart.
    creation.MarkSeen(DRIVER);
    EXPECT_FALSE(staff.CheckCondition(messages[0])) << "with its departments";
    Keep();
    Start();
    EXPECT_THAT(Subjects(), testing::ElementsAre(ENGINE)) << "the program has ended before anybody told him";
    // ENGINE is still unseen here; the unfinished tutorial alone makes the condition false.
    user.TutoState = TutorialState::HQ_ENTER_FACTORY;
    EXPECT_FALSE(staff.CheckCondition(messages[2]));
    user.TutoState = TutorialState::DONE;

    staff.MarkSaid(messages[2]);
    EXPECT_THAT(Subjects(), testing::IsEmpty());
    Keep();
    Start();
    EXPECT_THAT(Subjects(), testing::IsEmpty()) << "he has been told";
}

// The player owns every researcher but only the last one sits in a place. That leaves one
// candidate for the random pick, and shows that owning a card is not enough to speak.
TEST_F(Staff, TellsOfAFindThroughWhoeverWasAtWork) {
    const ItemList researchers = System<DatabaseService>().GetAllActiveItemsByType(InventoryItem::RESEARCH);
    for (const auto& researcher : researchers) player.GiveCard(researcher->Id());
    const auto atWork = player.Inventory.GetItemById(researchers.back()->Id());
    player.SwapItemFromSlot(nullptr, atWork, 1);
    EXPECT_EQ(staff.ResearchCompleted().crewItem, atWork);
}

TEST_F(Staff, SaysThatSponsorsHavePaidAllTheyHad) {
    const Message message = staff.CashLimitReached();
    EXPECT_EQ(message.building, MARKETING);
    // Holds whatever amount the fixture starts with; after the large payment below, the answer has
    // to be true.
    EXPECT_EQ(staff.CheckCondition(message), System<Sponsorship>().GetEarnableAmount() < 1);
    System<Sponsorship>().AddCash(1000000, false);
    EXPECT_TRUE(staff.CheckCondition(message));
}

// Its parts bring the car to its ceiling: only a better one helps.
TEST_F(Staff, LeadsToTheNextCarOnce) {
    // These stats put the car in use at the factory's ceiling.
    player.Inventory.GetEquippedCar()->ItemStats = {{"PIMax", 1}, {"ACCELERATION", 60}};
    const auto messages = staff.CheckNewMessages();
    ASSERT_EQ(messages.size(), 1u);
    EXPECT_EQ(messages[0].condition, PI_MAX_REACHED);
    EXPECT_THAT(messages[0].messageText, testing::AllOf(testing::HasSubstr("GT4"), testing::HasSubstr("GT3")));
    // The record has been checked by now, so the message is not offered again although its
    // condition still holds.
    EXPECT_THAT(Subjects(), testing::IsEmpty());
    EXPECT_TRUE(staff.CheckCondition(messages[0]));
    // A level 2 car of a higher category becomes the best one, and the car in use no longer
    // reaches it.
    player.GiveCard(1004, 100)->Level = 2;
    EXPECT_FALSE(staff.CheckCondition(messages[0])) << "he has a better one";
}

} // namespace
} // namespace torvane
