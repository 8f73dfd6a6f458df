/*
 * Fills a home banner with the day's test drive. IsAvailable and the set-up read the same
 * TestDriveChallenge in the player's TestDriveMemory, but the set-up does so without checking that
 * there is one, so it may run only while a challenge exists.
 */
#include "events/screens/racing/TestDriveBanner.h"

#include "core/content/RacingContent.h"
#include "core/events/EventService.h"
#include "engine/base/LetterCase.h"
#include "engine/scene/ComponentClass.h"
#include "events/rules/DailyRaces.h"
#include "events/rules/EventRequests.h"
#include "garage/cars/CarResourcesLoader.h"
#include "player/record/UserService.h"
#include "player/time/TestDriveMemory.h"
#include "player/time/TimeService.h"

namespace torvane {

COMPONENT(TestDriveBanner)

bool TestDriveBanner::IsAvailable() const {
    const auto& race = System<UserService>().Part<TestDriveMemory>().TestDriveChallenge;
    return System<DailyRaces>().AreOpen() && race && !race->collected;
}

void TestDriveBanner::InitDisplayAndListeners() {
    const int32_t car = System<UserService>().Part<TestDriveMemory>().TestDriveChallenge->carRestriction;
    title->SetText(ToUpperCase(System<RacingContent>().cars.Get(car).DisplayName()));
    offerImage->picture = CarResourcesLoader::GetSpriteById(CarSpriteType::ThreeQuarter, car);
    timer->SetEndDate(System<TimeService>().NextDailyReset);
    // The press only raises OnTodayWanted; whoever listens decides what opens.
    button->AddListener(*this, [] { EventService::Raise(OnTodayWanted{}); });
}

} // namespace torvane
