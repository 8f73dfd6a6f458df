/*
 * Asks for a rating and handles the buttons of both popups. A request goes into the running queue
 * and onto the boot list, and Init takes it off that list once the popup has come up. Confirming
 * stores a flag that ends further questions; declining leads on to the feedback popup and stores
 * nothing.
 */
#include "ui/common/popups/RateUsPopup.h"

#include "analytics/StoreService.h"
#include "engine/platform/Settings.h"
#include "engine/scene/ComponentClass.h"
#include "ui/common/SupportMail.h"
#include "ui/common/popups/BootPopupManager.h"
#include "ui/common/popups/PopupController.h"

namespace torvane {

COMPONENT(RateUsPopup)
COMPONENT(FeedbackPopUp)

namespace {

constexpr const char* kLayout = "RateUsPopup";
constexpr const char* kHasRated = "DidRateUs";

} // namespace

void RateUsPopup::OpenRateUsPopUp() {
    AskAtArrival();
    if (FindSystem<PopupController>()) System<PopupController>().OpenPopupQueue();
}

void RateUsPopup::AskAtArrival() {
    // Only the flag's presence counts, not its value. Without a controller the boot list isn't
    // touched either.
    if (System<Settings>().HasKey(kHasRated) || !FindSystem<PopupController>()) return;
    System<PopupController>().AddPopupFirst(kLayout);
    // The game may end before he has seen it.
    System<BootPopupManager>().AddPopupToBoot(kLayout, PopupPriority::Tail);
}

void RateUsPopup::Init() {
    // Name and priority have to match those in AskAtArrival.
    System<BootPopupManager>().RemovePopupFromBoot(kLayout, PopupPriority::Tail);
    confirmButton->SetListener(*this, [this] {
        StoreService::OpenStoreRating();
        SoundConfirm();
        System<PopupController>().ExitPopup();
        System<Settings>().SetInt(kHasRated, 1);
    });
    declinedRatingButton->SetListener(*this, [] { System<PopupController>().LeaveFor("FeedbackPopUp"); });
}

void FeedbackPopUp::Init() {
    confirmButton->SetListener(*this, [this] {
        WriteToSupport();
        SoundConfirm();
    });
    backButton->SetListener(*this, [] { System<PopupController>().ClosePopup(); });
}

} // namespace torvane
