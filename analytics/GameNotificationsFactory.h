#pragma once
#include "core/kinds/BuildingType.h"
#include "core/kinds/LeagueType.h"
#include "engine/device/Notifications.h"

namespace torvane {

// The notifications that call players back. The same call always gives the same id, so that scheduling one again
// replaces it, and cancelling one needs no memory of it. None where the device has no notifications.
namespace GameNotificationsFactory {

using MaybeNotification = std::optional<Notification>;

MaybeNotification CreateNewBuildingNotification(BuildingType type);
MaybeNotification CreateResearchCompletedNotification();
MaybeNotification CreateRecyclingCompletedNotification();

MaybeNotification CreateNewStarterPackOfferNotification();
MaybeNotification CreateStarterPackOfferEndNotification();
MaybeNotification CreateNewCROfferNotification();
// Without a league they can only cancel.
MaybeNotification CreateNewDivisionPackOfferNotification();
MaybeNotification CreateNewDivisionPackOfferNotification(LeagueType league, int32_t division);
MaybeNotification CreateDivisionPackOfferEndNotification();
MaybeNotification CreateDivisionPackOfferEndNotification(LeagueType league, int32_t division);

MaybeNotification CreateNewDayNotification();
MaybeNotification CreateNewSeasonStartNotification();
MaybeNotification CreateTwoDaysLeftSeasonNotification();
MaybeNotification CreateOneWeekLeftSeasonNotification();

MaybeNotification CreateOnboardingHookNotification();
// For the players who haven't come for so many days.
MaybeNotification CreateDXNotification(int32_t day);
MaybeNotification CreateChallengeHookNotification();
MaybeNotification CreateAdsStreakNearlyResetNotification();
MaybeNotification CreateTestNotification();

} // namespace GameNotificationsFactory

} // namespace torvane
