/*
 * Previews what one joker would add to the shown car, offers to give all of its category, and
 * locks the celebration's button while the count runs.
 */
#include "garage/screens/workshop/JokerPanel.h"

#include "core/locale/LocalizationHelpers.h"
#include "engine/scene/ComponentClass.h"

namespace torvane {

COMPONENT(JokerPanel)

void JokerPanel::Show(const Item& car) {
    const int32_t count = m_jokers.Count(car.GTcategory());
    for (const auto& part : jokerPanel) part->SetActive(true);
    jokerCategoryText->SetText(LocalizationHelpers::GetGRCategoryText(car.GTcategory()));
    allButton->Object().SetActive(m_jokers.CanTakeAll(car));
    allButtonText->SetKey("JokerBlueprint.AddBlueprints", count);
    jokerBpValue->Show(car, 1);
}

void JokerPanel::Hide() {
    for (const auto& part : jokerPanel) part->SetActive(false);
    allButton->Object().SetActive(false);
}

// Expects the jokers to be in the car's count already, as CountUp subtracts them to find its
// start.
void JokerPanel::Celebrate(const Item& car, int32_t jokers) {
    constexpr float kSeconds = 1;
    jokerFx->SetActive(true);
    jokerFxTitle->SetKey("JokerBlueprint.Added", jokers);
    jokerBpController->CountUp(car, jokers, kSeconds);
    // The button wakes after the same second that the count takes.
    jokerFxButton->isInteractable = false;
    CallLater("Close", kSeconds, [this] { jokerFxButton->isInteractable = true; });
}

} // namespace torvane
