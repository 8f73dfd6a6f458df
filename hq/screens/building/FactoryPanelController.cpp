/*
 * Shows the car in use and its rating on top of what the generic panel shows. The last rating
 * shown is remembered while the panel is enabled, so that a change can flash and reaching the
 * ceiling can be announced.
 */
#include "hq/screens/building/FactoryPanelController.h"

#include "engine/base/LetterCase.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/Motion.h"
#include "hq/screens/BuildingLook.h"
#include "ui/common/popups/PopupController.h"

namespace torvane {

COMPONENT(FactoryPanelController, "Rectangle")

void FactoryPanelController::GenerateInformation() {
    // Has to come first: it computes the stats that ShowRating reads.
    GenericPanelController::GenerateInformation();
    // On his first day the player comes here before he has a car.
    const std::shared_ptr<Item> car = GetFactoryCar();
    carFrontView->Object().SetActive(car != nullptr);
    if (car) {
        carFrontView->picture = BuildingLook::Car(*car);
        carName->SetText(ToUpperCase(car->DisplayName()));
    }
    ShowRating();
}

void FactoryPanelController::ShowRating() {
    const DepartmentStats& stats = statController->Stats();
    const int32_t total = stats.Total();
    const std::optional<int32_t> before = std::exchange(m_shownRating, total);
    rating->SetText(std::to_string(total));
    ceiling->SetText("/ " + std::to_string(stats.ceiling.value_or(0)));
    ceiling->color = stats.IsAtCeiling() ? maxRatingColor : System<Theme>().GetColor("textSoft");
    // The first rating after the panel was enabled has nothing to compare with, because OnDisabled
    // forgets the old one.
    if (!before || *before == total || !IsActive()) return;
    // Only the step up to the ceiling counts: with a ceiling of 90, going from 85 to 90 opens the
    // popup, but a start at 90 doesn't. Without a ceiling the comparison is false.
    if (stats.IsAtCeiling() && *before < stats.ceiling) {
        System<PopupController>().AddPopupToQueue("PIMaxPopup");
        System<PopupController>().OpenPopupQueue();
    }
    // A flash still under way would go on to fade the colour of the new one.
    StopRoutines("flash");
    StartRoutine(FlashPIColor(total > *before), "flash");
}

Routine FactoryPanelController::FlashPIColor(bool isBetter) {
    constexpr double kBright = 1.5;
    constexpr float kFade = 1;
    rating->color = isBetter ? betterColor : worseColor;
    co_await Seconds(kBright);
    co_await ColorTo(*rating, Color(), kFade);
}

} // namespace torvane
