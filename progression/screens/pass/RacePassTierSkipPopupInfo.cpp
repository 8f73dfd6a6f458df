/*
 * Shows the step the player is on beside the next one and sells the way between them for credits.
 * It closes at once when no step can be skipped. Confirming checks the funds first, then leaves
 * the popup and hands the purchase to the pass screen, if there is one.
 */
#include "progression/screens/pass/RacePassTierSkipPopupInfo.h"

#include "engine/scene/ComponentClass.h"
#include "progression/screens/pass/RacePassManager.h"
#include "ui/common/PriceText.h"
#include "ui/common/popups/PopupController.h"
#include "ui/common/popups/RequireFunds.h"

namespace torvane {

COMPONENT(RacePassTierSkipPopupInfo)

void RacePassTierSkipPopupInfo::Init() {
    const RacePass& pass = System<RacePass>();
    if (!System<PassClaims>().CanSkip()) return System<PopupController>().ClosePopup();
    const int32_t step = pass.CurrentStep();
    // With a current step of 4 the two labels read 5 and 6.
    for (const auto& [medal, level, shown] :
         {std::tuple(currentMedal, currentLevel, step), std::tuple(nextMedal, nextLevel, step + 1)}) {
        const MedalLook look = LookOfStep(pass.Ladder(), shown);
        medal->picture = look.picture;
        level->color = look.numberColor;
        level->SetText(std::to_string(shown + 1));
    }
    const Currency price = Currency::Credits(PassClaims::kStepPrice);
    SetPrice(*confirmButtonText, price);
    confirmButton->SetListener(*this, [price] {
        if (!RequireFunds(price, "race_pass_tier")) return;
        System<PopupController>().ExitPopup();
        if (auto* screen = FindSystem<RacePassManager>()) screen->ConfirmTierPurchase();
    });
}

} // namespace torvane
