/*
 * Fills a panel for a car that finished or dropped out and puts it on screen. ShowFinished and
 * ShowLost each set the icon and both lines, then hand their pair of colours to Show. That paints
 * the panel, hides the objects it replaces and activates its own.
 */
#include "race/hud/slots/CarFinishedPanel.h"

#include "engine/scene/ComponentClass.h"
#include "race/model/RacePoints.h"

namespace torvane {

COMPONENT(CarFinishedPanel, "Rectangle")

void CarFinishedPanel::ShowFinished(int place) {
    icon->icon = "flag-checkered";
    // Only the key counts from 1: place 0 reads DriverPosition.1, while its points are computed
    // from 0.
    firstLine->SetKey("DriverPosition." + std::to_string(place + 1));
    secondLine->SetText("+" + std::to_string(ComputeRacePoints(place)) + " <sprite name=FLAG>");
    Show(finishedColor, finishedIconColor);
}

void CarFinishedPanel::ShowLost(bool isOutOfFuel, int lap) {
    icon->icon = isOutOfFuel ? "gas-station" : "wrench";
    firstLine->SetKey(isOutOfFuel ? "RacingUI.OutOfFuel" : "RacingUI.EngineBroke");
    secondLine->SetKey("RacingUI.RetiredOnLap", lap);
    Show(lostColor, lostIconColor);
}

void CarFinishedPanel::Show(Color ground, Color iconColor) {
    background->color = ground;
    icon->color = iconColor;
    for (const auto& object : objectsToDeactivate) object->SetActive(false);
    Object().SetActive(true);
}

} // namespace torvane
