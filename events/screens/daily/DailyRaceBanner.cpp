/*
 * Shows a single race of the day, chosen by its index, and answers a tap by raising OnTodayWanted.
 * IsAvailable checks that index against the list, whereas InitDisplayAndListeners uses it
 * unchecked, so the display may be filled only while the banner is available. Texts, pictures and
 * the timer's end are taken from the race's record at that moment.
 */
#include "events/screens/daily/DailyRaceBanner.h"

#include "core/content/RacingContent.h"
#include "core/events/EventService.h"
#include "core/locale/LocalizationHelpers.h"
#include "engine/scene/ComponentClass.h"
#include "events/rules/EventRequests.h"
#include "events/screens/daily/DailyRaceText.h"
#include "garage/cars/CarResourcesLoader.h"
#include "ui/common/CircuitPlate.h"
#include "ui/common/Pictures.h"

namespace torvane {

COMPONENT(DailyRaceBanner)

bool DailyRaceBanner::IsAvailable() const {
    // A negative index becomes a huge one here, so the comparison with the size rules it out too.
    const auto place = static_cast<size_t>(race);
    if (!m_races.AreOpen() || place >= m_races.GetRaces().size()) return false;
    const DailyRaceData& shown = m_races.GetRaces()[place];
    return !m_races.IsOver(shown) && shown.DRStatus != DailyRaceData::Status::Collected;
}

void DailyRaceBanner::InitDisplayAndListeners() {
    const DailyRaceData& shown = m_races.GetRaces()[static_cast<size_t>(race)];
    for (size_t i = 0; i < layouts.size(); ++i) layouts[i]->SetActive(i == static_cast<size_t>(shown.RaceType));
    const CircuitVO& circuit = System<RacingContent>().circuits.Get(shown.Track);
    Object().Get<CircuitPlate>()->Show(circuit);
    const bool isAboutTrack = shown.RaceType == DailyRaceData::Kind::Track;
    // A race about a track bears its circuit's name here, where TitleOf would give the country.
    title->SetText(isAboutTrack ? LocalizationHelpers::Localize("RaceName." + circuit.Detail.Name) : TitleOf(shown));
    car->picture = CarResourcesLoader::GetSpriteById(CarSpriteType::ThreeQuarter, shown.Car);
    if (const auto card = System<DatabaseService>().GetItemFromDB(shown.Car)) {
        carBadge->picture = CategoryBadge(card->GTcategory());
    }
    categoryBadge->picture = CategoryBadge(shown.League);
    timer->SetEndDate(shown.endTime);
    button->AddListener(*this, [] { EventService::Raise(OnTodayWanted{}); });
}

} // namespace torvane
