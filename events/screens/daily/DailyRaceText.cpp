#include "events/screens/daily/DailyRaceText.h"

#include "cards/items/DatabaseService.h"
#include "core/content/RacingContent.h"
#include "core/locale/LocalizationHelpers.h"
#include "engine/base/Capitals.h"
#include "engine/base/CountryName.h"
#include "engine/base/Texts.h"

namespace torvane {
namespace {

std::string SubjectOf(const DailyRaceData& race) {
    using Kind = DailyRaceData::Kind;
    if (race.RaceType == Kind::Category) return LocalizationHelpers::GetGRCategoryText(race.League);
    if (race.RaceType == Kind::Car) {
        const auto car = System<DatabaseService>().GetItemFromDB(race.Car);
        return car ? car->DisplayName() : "";
    }
    const RacingContent& content = System<RacingContent>();
    const CircuitVO circuit = content.circuits.Get(race.Track);
    return CountryName(System<Texts>().Language(), content.circuitDetails.Get(circuit.CircuitDetailId).Location);
}

} // namespace

std::string TitleOf(const DailyRaceData& race) {
    const Texts& texts = System<Texts>();
    return texts.Get("DailyRace.Challenge", ToCapitals(texts.Language(), SubjectOf(race)));
}

} // namespace torvane
