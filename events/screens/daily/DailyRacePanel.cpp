/*
 * Reminds of one race picked by chance from the day's list, and leads to all of them by closing
 * itself and raising OnTodayWanted; with an empty list it goes there straight away.
 */
#include "events/screens/daily/DailyRacePanel.h"

#include "core/events/EventService.h"
#include "engine/scene/ComponentClass.h"
#include "events/rules/EventRequests.h"
#include "events/screens/daily/DailyRaceText.h"
#include "garage/cars/CarResourcesLoader.h"
#include "ui/common/Pictures.h"

namespace torvane {

COMPONENT(DailyRacePanel)

void DailyRacePanel::Open() {
    // Their list may not have come yet.
    if (m_races.GetRaces().empty()) return GoToRaces();
    // The pick needs at least one race, which the return above ensures.
    const DailyRaceData& race = World::Current().random.Pick(m_races.GetRaces());
    title->SetText(TitleOf(race));
    subject->picture = race.RaceType == DailyRaceData::Kind::Category
                           ? CategoryBadge(race.League)
                           : CarResourcesLoader::GetSpriteById(CarSpriteType::ThreeQuarter, race.Car);
    Object().SetActive(true);
    eventTimer->SetEndDate(race.endTime);
}

void DailyRacePanel::GoToRaces() {
    Close();
    EventService::Raise(OnTodayWanted{});
}

} // namespace torvane
