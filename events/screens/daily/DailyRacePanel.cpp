#include "events/screens/daily/DailyRacePanel.h"

#include "core/content/RacingContent.h"
#include "core/events/EventService.h"
#include "core/util/EnumerableExtension.h"
#include "engine/scene/ComponentClass.h"
#include "events/screens/daily/DailyRaceText.h"
#include "ui/common/home/HomeEvents.h"

namespace torvane {

COMPONENT(DailyRacePanel)

void DailyRacePanel::Open() {
    // Their list may not have come yet.
    if (m_races.GetRaces().empty()) return GoToRaces();
    const DailyRaceData& race = PickRandom(m_races.GetRaces());
    title->SetText(TitleOf(race));
    const CircuitVO circuit = System<RacingContent>().circuits.Get(race.Track);
    look->picture = System<Resources>().Load<Picture>("Map/LoadingScreens/" + circuit.SceneName);
    Object().SetActive(true);
    eventTimer->SetEndDate(race.endTime);
}

void DailyRacePanel::GoToRaces() {
    Close();
    EventService::Raise(OnTodayWanted{});
}

} // namespace torvane
