/*
 * Shows the progress of one building and keeps the figure for the tap that may follow.
 * UpdateProgress reads it anew, and OpenPopup goes by what was read last, so the gauge and the
 * popup agree.
 */
#include "hq/screens/building/FacilitiesProgressionUiElement.h"

#include "core/config/Configuration.h"
#include "engine/scene/ComponentClass.h"
#include "hq/rules/BuildingProgress.h"
#include "hq/screens/place/BuildingProgressionPopup.h"
#include "hq/screens/place/ClosedBuilding.h"
#include "player/record/UserService.h"
#include "ui/common/popups/PopupController.h"

namespace torvane {

COMPONENT(FacilitiesProgressionUiElement, "Button")

void FacilitiesProgressionUiElement::OnCreated() {
    Object().Get<Button>()->AddListener(*this, [this] { OpenPopup(); });
}

void FacilitiesProgressionUiElement::UpdateProgress() {
    m_progress = GetBuildingProgress(building);
    // Progress of 0 counts as no building: the gauge and the percentage give way to the disabled
    // look.
    const bool stands = m_progress > 0;
    gauge->Object().SetActive(stands);
    percentText->Object().SetActive(stands);
    disabled->SetActive(!stands);
    gauge->fillAmount = m_progress;
    gauge->color = Configuration::GetBuildingColors(building).front();
    // The cast cuts off the fraction: 0.42 stands for about 42 percent, and 0.999 shows as 99.
    percentText->SetKey("Generic.Percent", static_cast<int>(m_progress * 100));
    Object().Get<Button>()->isInteractable = System<UserService>().User.IsMainTutorialDone();
}

void FacilitiesProgressionUiElement::OpenPopup() const {
    // Also the answer before the first UpdateProgress, since the progress starts at 0.
    if (m_progress <= 0) return TellWhatOpens(building);
    System<PopupController>().Open(BuildingProgression{building, m_progress});
}

} // namespace torvane
