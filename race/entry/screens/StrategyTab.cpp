/*
 * Shows how each car of the duel was driven: place, best lap, pit stops, boosts, tyres and pace.
 * StrategyTab finds the cars and gives each to the DriverStrategy at the same index. That one
 * fills its labels and passes the stints on to GradientImage, which builds its bar from copies of
 * templates. Nothing removes those copies, so a bar is meant to be filled once.
 */
#include "race/entry/screens/StrategyTab.h"

#include "core/locale/LocalizationHelpers.h"
#include "engine/base/Format.h"
#include "engine/scene/ComponentClass.h"
#include "race/model/TimeTexts.h"
#include "race/model/TireLook.h"
#include "ui/common/Pictures.h"

namespace torvane {

COMPONENT(GradientImage)
COMPONENT(DriverStrategy)
COMPONENT(StrategyTab)

using LocalizationHelpers::Localize;

Rectangle& GradientImage::AddPart(const std::shared_ptr<const Template>& layout, float begin, float end) {
    Rectangle& part = *Copy(*layout, &Object()).Get<Rectangle>();
    // Both ends are shares of the bar's width: 0.25 and 0.5 cover its second quarter. Equal ends
    // mark a single spot, where the template's own size counts.
    part.anchors = {{begin, 0}, {end, 1}};
    return part;
}

void GradientImage::InitTiresUsage(const std::vector<Stint>& stints, int lapNb) {
    // Separators stand between laps only, not at the ends: four laps give three, at 0.25, 0.5 and
    // 0.75.
    for (int i = 1; i < lapNb; ++i) {
        const float end = static_cast<float>(i) / static_cast<float>(lapNb);
        AddPart(lapSeparator, end, end);
    }
    for (const Stint& laps : stints) {
        const TireLook look = TireLook::Of(laps.tire);
        SceneObject& part = AddPart(stint, laps.begin, laps.end).Object();
        part.Get<Image>()->color = look.color;
        part.GetBelow<Label>(SceneObject::Including::Inactive)->SetText(look.letter);
        // A stint with lap 0 gets no number. Otherwise the number stands at its share of the race:
        // lap 6 of 10 at 0.6.
        if (laps.lap == 0) continue;
        const float stop = static_cast<float>(laps.lap) / static_cast<float>(lapNb);
        AddPart(lap, stop, stop).Object().Get<Label>()->SetText(std::to_string(laps.lap));
    }
}

void DriverStrategy::Show(const RaceOutcome& race, const RaceResultEntry& car) {
    if (car.IsOpponent) side->color = rivalColor;
    place->SetText(car.Retired ? Localize("RaceResult.Retired") : std::to_string(car.DriverPosition + 1));
    driver->SetText(car.DriverName);
    face->picture = PersonPicture(car.DriverId);
    ShowBestLap(race, car.CarIndex);
    const std::optional<float> stop = AveragePitStop(car);
    pitTime->SetText(stop ? StopText(*stop) + " " + Localize("Timer.ShortSecond") : "--.-");
    // Half of TotalBoostCount counts as spent, and what is left is added for the total: 6 with 2
    // left reads 3/5.
    const int spent = car.TotalBoostCount / 2;
    boosts->SetText(Format("{0}/{1}", spent, spent + car.BoostCount));
    tyres->InitTiresUsage(TellStints(car, race.LapNb), race.LapNb);
    ShowPace(car);
}

void DriverStrategy::ShowBestLap(const RaceOutcome& race, int car) {
    constexpr float kLongest = 3600;
    const std::optional<BestLapData>& lap = race.bestLaps.Of(car);
    // A time above kLongest is treated like no lap at all.
    const bool isKnown = lap && lap->Time <= kLongest;
    bestLap->SetText(isKnown ? FastestLapText(lap->Time) : Localize("RaceResult.Retired"));
    const BestLapData* fastest = race.bestLaps.CurrentBestLap();
    if (fastest && fastest->CarIndex == car) bestLap->color = fastestColor;
}

void DriverStrategy::ShowPace(const RaceResultEntry& car) {
    const std::array<float, 3> shares = TellPace(car, World::Current().random);
    float begin = 0;
    for (size_t i = 0; i < shares.size(); ++i) {
        pace[i]->Object().SetActive(shares[i] > 0);
        // The parts lie end to end: shares of 0.2, 0.5 and 0.3 reach from 0 to 0.2, to 0.7 and to
        // 1. A share of 0 is hidden and takes no room.
        pace[i]->Object().Get<Rectangle>()->anchors = {{begin, 0}, {begin + shares[i], 1}};
        begin += shares[i];
    }
}

void StrategyTab::InitRaceStrategy(const RaceOutcome& race) {
    const auto cars = FindDuelCars(race);
    for (size_t i = 0; i < drivers.size(); ++i) {
        // A car that wasn't found is null and its column is hidden. The layout must not hold more
        // drivers than FindDuelCars returns cars.
        drivers[i]->Object().SetActive(cars[i] != nullptr);
        if (cars[i]) drivers[i]->Show(race, *cars[i]);
    }
}

} // namespace torvane
