/*
 * Compares the state exactly, capitals included, and sets all three objects at each call.
 */
#include "ui/common/widgets/ThreeStateController.h"

#include "engine/scene/ComponentClass.h"

namespace torvane {

COMPONENT(ThreeStateController)

void ThreeStateController::SetData(const std::string& state) {
    data = state;
    low->SetActive(data == "LOW");
    med->SetActive(data == "MED");
    high->SetActive(data == "HIGH");
}

} // namespace torvane
