/*
 * Builds notifications through the factory, gives them to the manager and reads what remains in
 * the pending map, which is keyed by notification id. The fixture's world supplies the content,
 * the English texts and the clock from which delivery times are reckoned. Each test looks at the
 * map after a run of schedule and cancel calls, or at the created notification itself.
 */
#include "analytics/GameNotificationsFactory.h"
#include "analytics/GameNotificationsManager.h"
#include "engine/base/Texts.h"
#include "engine/scene/ContentSource.h"
#include "engine/scene/World.h"
#include "player/time/ActivitiesService.h"

#include <gmock/gmock.h>

namespace torvane {
namespace {

using namespace GameNotificationsFactory;

class GameNotifications : public testing::Test {
protected:
    GameNotifications() {
        UseContent(OpenContent());
        System<Texts>().SetLanguage("en");
    }
    const std::map<int32_t, Notification>& Pending() { return System<Notifications>().Pending(); }

    // Declared before soon, which is initialized from its clock; members are initialized in the
    // order of their declaration.
    World world;
    GameNotificationsManager& manager = System<GameNotificationsManager>();
    DateTime soon = world.clock.UtcNow() + std::chrono::hours(1);
};

TEST_F(GameNotifications, KeepTheirIdsAndReadWell) {
    // The ids are pinned as plain numbers because replacing and cancelling both go by id.
    EXPECT_EQ(CreateNewDayNotification()->Id, 371035195);
    EXPECT_EQ(CreateNewCROfferNotification()->Id, 1278327874);
    // The call without arguments and the one for a certain league and division must share an id,
    // so that one can cancel what the other made.
    EXPECT_EQ(CreateNewDivisionPackOfferNotification()->Id,
              CreateNewDivisionPackOfferNotification(LeagueType::LEAGUE_2, 3)->Id);
    // A season that starts on 1 December 2026 is expected below under the title of January, the
    // month after.
    System<ActivitiesService>().CurrentSeasonData.StartDate = std::chrono::sys_days{std::chrono::year{2026} / 12 / 1};
    for (const auto& [notification, text] : std::vector<std::pair<MaybeNotification, const char*>>{
             {CreateNewBuildingNotification(BuildingType::FACTORY), "Factory is open"},
             {CreateNewSeasonStartNotification(), "The January season has begun"},
             {CreateNewDivisionPackOfferNotification(LeagueType::LEAGUE_2, 3), "A new offer for your team"},
         }) {
        EXPECT_EQ(notification->Title, text);
        EXPECT_THAT(notification->Body,
                    testing::Not(testing::AnyOf(testing::HasSubstr("{0}"), testing::StartsWith("Notif"))));
    }
}

TEST_F(GameNotifications, ReplaceEachOtherAndAreCancelledWithoutMemory) {
    manager.ScheduleNotification(CreateResearchCompletedNotification(), soon);
    manager.ScheduleNotification(CreateResearchCompletedNotification(), soon + std::chrono::hours(1));
    manager.ScheduleNotification(CreateNewBuildingNotification(BuildingType::ENGINE), soon);
    // Three calls leave two entries: the second research notification has the first one's id and
    // takes its place, with the later time.
    ASSERT_EQ(Pending().size(), 2u);
    EXPECT_EQ(Pending().at(CreateResearchCompletedNotification()->Id).DeliveryTime, soon + std::chrono::hours(1));
    // The notification passed here is a new object; only its id ties it to the scheduled one, so
    // callers needn't keep what they scheduled.
    manager.CancelNotification(CreateResearchCompletedNotification());
    EXPECT_EQ(Pending().size(), 1u);
}

TEST_F(GameNotifications, StayAwayWhereTheyAreUnwantedOrUnknown) {
    // Scheduled while notifications are still wanted, so that the empty map below proves that
    // SetWanted(false) also removes what is pending.
    manager.ScheduleNotification(CreateResearchCompletedNotification(), soon);
    manager.SetWanted(false);
    manager.ScheduleNotification(CreateTestNotification(), soon);
    EXPECT_TRUE(Pending().empty()) << "nor does one come that was on its way";
    manager.SetWanted(true);
    // Notifications are wanted again, so only the missing availability can keep this one out.
    System<Notifications>().isAvailable = false;
    manager.ScheduleNotification(CreateTestNotification(), soon);
    manager.CancelNotification(CreateTestNotification());
    EXPECT_TRUE(Pending().empty());
}

} // namespace
} // namespace torvane
