#include "events/screens/daily/DailyRaceText.h"

#include "cards/items/DatabaseService.h"
#include "core/content/RacingContent.h"
#include "core/locale/LocalizationHelpers.h"
#include "engine/base/CountryName.h"
#include "engine/base/LetterCase.h"
#include "engine/base/Texts.h"

namespace torvane {
namespace {

// A car's name has the same capitals in every language, so its label isn't left to write them.
std::string SubjectOf(const DailyRaceData& race) {
    using Kind = DailyRaceData::Kind;
    if (race.RaceType == Kind::Category) return LocalizationHelpers::GetGRCategoryText(race.League);
    if (race.RaceType == Kind::Car) {
        const auto car = System<DatabaseService>().GetItemFromDB(race.Car);
        return car ? ToUpperCase(car->DisplayName()) : "";
    }
    const CircuitVO& circuit = System<RacingContent>().circuits.Get(race.Track);
    return CountryName(System<Texts>().Language(), circuit.Detail.Location);
}

} // namespace

std::string TitleOf(const DailyRaceData& race) { return System<Texts>().Get("DailyRace.Challenge", SubjectOf(race)); }

} // namespace torvane
