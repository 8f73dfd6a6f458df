/*
 * Sells another quest in place of the offered one. The price is read again at the tap, and without
 * the funds nothing is rerolled.
 */
#include "progression/screens/quests/ChangeQuestPopup.h"

#include "engine/scene/ComponentClass.h"
#include "progression/rules/QuestsService.h"
#include "ui/common/PriceText.h"
#include "ui/common/popups/PopupController.h"
#include "ui/common/popups/RequireFunds.h"

namespace torvane {

COMPONENT(ChangeQuestPopup)

void ChangeQuestPopup::Show(const ChangeQuest& offer) {
    SetPrice(*confirmButtonText, System<QuestsService>().GetRerollPrice());
    // The offer is copied, because the listener outlives this call.
    confirmButton->SetListener(*this, [offer] {
        QuestsService& quests = System<QuestsService>();
        if (!RequireFunds(quests.GetRerollPrice(), "Quest reset")) return;
        System<PopupController>().ClosePopup();
        quests.RerollQuest(offer.id);
    });
}

} // namespace torvane
