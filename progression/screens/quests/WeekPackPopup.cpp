/*
 * Offers the pack of the week and collects it when he confirms. The pack is read when the popup is
 * shown, not taken from the request, and the popup closes if there is nothing to collect.
 */
#include "progression/screens/quests/WeekPackPopup.h"

#include "engine/base/Format.h"
#include "engine/scene/ComponentClass.h"
#include "progression/rules/QuestsService.h"
#include "ui/common/Pictures.h"
#include "ui/common/popups/PopupController.h"

namespace torvane {

COMPONENT(WeekPackPopup)

void WeekPackPopup::Show(const WeekPackReached&) {
    const auto pack = System<QuestsService>().GetWeekPack();
    // It may have been collected while this waited for its turn.
    if (!pack || !pack->CanCollect()) return System<PopupController>().ClosePopup();
    mainImage->picture = BoosterPicture(pack->booster);
    title->SetKey("Challenges.RewardTitle", BoosterName(pack->booster));
    mainText->SetKey("Challenges.RewardSubtitle", pack->need);
    // The need fills both places: 50 reads 50 / 50, even if he has 60 points.
    confirmButtonText->SetText(Format("<sprite name=QUESTPOINTS> {0} / {0}", pack->need));
    confirmButton->SetListener(*this, [] {
        System<PopupController>().ClosePopup();
        Forget(System<QuestsService>().CollectWeekPack());
    });
}

} // namespace torvane
