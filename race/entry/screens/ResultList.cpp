/*
 * Fills the table of a finished race, one line for each entry of its results. The list's Show
 * empties itself, adds the entries in the order the race holds them, then goes over the finished
 * lines for what an entry can't tell alone: the fastest lap, the delay of its entrance and the
 * tutorial's highlight. A line takes the rest from its own entry in UpdateElement, and only there
 * are the cars of the duel coloured.
 */
#include "race/entry/screens/ResultList.h"

#include "core/locale/LocalizationHelpers.h"
#include "core/services/PlayerStatus.h"
#include "engine/scene/ComponentClass.h"
#include "race/entry/screens/ResultLook.h"
#include "race/model/RaceTicket.h"
#include "race/model/TimeTexts.h"
#include "race/model/TireLook.h"

namespace torvane {

COMPONENT(RaceResultEntryUIListElement, "Rectangle")
COMPONENT(RaceResultEntryUIList, "Rectangle")

void RaceResultEntryUIListElement::UpdateElement() {
    const RaceResultEntry& car = Data();
    const std::string retired = LocalizationHelpers::Localize("RaceResult.Retired");
    // Places count from 0, so 0 is shown as 1. A retired car has the same word for its place and
    // its time.
    driverPosition->SetText(car.Retired ? retired : std::to_string(car.DriverPosition + 1));
    carPicture->picture = CarPicture(car);
    driverName->SetText(car.DriverName);
    totalLapTime->SetText(car.Retired ? retired : ResultText(car.TotalLapTime, car.DriverPosition == 0));
    points->SetText(std::to_string(car.Points));
    ShowTyres();
    if (car.IsPlayerDriver) {
        MarkTeam(playerColor);
        // Only the player's own car gets the moving light. The rival's cars are coloured in ranked
        // races alone.
        RunLightOver(*Object().Get<Rectangle>(), *flare);
    } else if (car.IsOpponent && System<RaceTicket>().IsRanked()) {
        MarkTeam(opponentColor);
    }
}

void RaceResultEntryUIListElement::ShowTyres() {
    const std::vector<TireType>& used = Data().TiresUsed;
    // The layout sets the limit: with three places and two sets used the third place is hidden,
    // and a fourth set would not be shown. tyreLetters must be at least as long as tyres.
    for (size_t i = 0; i < tyres.size(); ++i) {
        tyres[i]->Object().SetActive(i < used.size());
        if (i >= used.size()) continue;
        const TireLook look = TireLook::Of(used[i]);
        tyres[i]->color = look.color;
        tyreLetters[i]->SetText(look.letter);
    }
}

void RaceResultEntryUIListElement::MarkTeam(Color color) {
    side->color = color;
    driverPosition->color = markedPlaceColor;
    team->color = color.WithAlpha(0.28f);
    team->rightColor = color.WithAlpha(0.14f);
}

void RaceResultEntryUIListElement::ShowBonusPoint(const BestLapData* bestLap) {
    // Without any best lap the pointer is null and the bonus stays hidden on every line.
    const bool isFastest = bestLap && bestLap->CarIndex == Data().CarIndex;
    bonusPoints->Object().SetActive(isFastest);
    if (isFastest) bonusPoints->SetText("+" + std::to_string(BestLaps::BonusPoint));
}

void RaceResultEntryUIListElement::PlayAnimation(double delay) {
    CallLater("Enter", delay, [this] { animator->Play("RaceEntry"); });
}

void RaceResultEntryUIListElement::HighlightTuto() { highlight->SetActive(Data().IsPlayerDriver); }

void RaceResultEntryUIList::Show(const RaceOutcome& race) {
    // Seconds between two entrances: of 20 rows, row 19 starts after 0.05 and row 0 after 1.
    constexpr double kStep = 0.05;
    Clear();
    for (const RaceResultEntry& car : race.Results) Add(car);
    for (int row = 0; row < Count(); ++row) {
        // The cast throws if the list's layout is built from another kind of element.
        auto& line = dynamic_cast<RaceResultEntryUIListElement&>(*Widget(row));
        line.ShowBonusPoint(race.bestLaps.CurrentBestLap());
        // The winner comes last.
        line.PlayAnimation(kStep * (Count() - row));
        if (System<PlayerStatus>().tutorialState <= TutorialState::FIRSTRACE_END) line.HighlightTuto();
    }
}

} // namespace torvane
