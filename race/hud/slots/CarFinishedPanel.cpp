#include "race/hud/slots/CarFinishedPanel.h"

#include "engine/scene/ComponentClass.h"

namespace torvane {

COMPONENT(CarFinishedPanel, "Rectangle")

void CarFinishedPanel::SetCarFinished(End end, std::string firstText, std::string secondText) {
    const bool isFinished = end == End::Finished;
    icon->icon = isFinished ? "flag-checkered" : end == End::NoFuel ? "gas-station" : "wrench";
    icon->color = isFinished ? finishedIconColor : lostIconColor;
    background->color = isFinished ? finishedColor : lostColor;
    firstLine->SetText(std::move(firstText));
    secondLine->SetText(std::move(secondText));
    for (const auto& object : objectsToDeactivate) object->SetActive(false);
    Object().SetActive(true);
}

} // namespace torvane
