/*
 * Opens the race pass sale on demand, and queues a reminder for those who collect without the
 * pass.
 */
#include "progression/screens/pass/PassOffers.h"

#include "engine/base/Log.h"
#include "ui/common/popups/PopupController.h"

namespace torvane {

void OfferRacePass() {
    if (System<UserService>().User.IsRacePassActive()) return Log::Error("The player has the race pass already");
    System<PopupController>().Open("RacePassPopupFullScreen");
}

void RemindOfRacePass(const RacePassStep& collected) {
    constexpr int32_t kEvery = 10;
    // stepNumber counts from 0: 9 gives 10 % 10 = 0 and reminds, 10 gives 1 and doesn't.
    if (System<UserService>().User.IsRacePassActive() || (collected.stepNumber + 1) % kEvery != 0) return;
    auto* popups = FindSystem<PopupController>();
    if (!popups) return;
    popups->AddPopupToQueue("RacePassReminderPopup");
    popups->OpenPopupQueue();
}

} // namespace torvane
