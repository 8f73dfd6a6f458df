/*
 * Runs the question's callback on confirmation and then exits the popup; without a callback the
 * button only closes it.
 */
#include "ui/popups/offers/PayWithCreditsPopup.h"

#include "engine/scene/ComponentClass.h"
#include "ui/common/popups/PopupController.h"

namespace torvane {

COMPONENT(PayWithCreditsPopup)

void PayWithCreditsPopup::Show(const PayWithCredits& question) {
    confirmButton->SetListener(*this, [accepted = question.accepted] {
        if (accepted) accepted();
        System<PopupController>().ExitPopup();
    });
}

} // namespace torvane
