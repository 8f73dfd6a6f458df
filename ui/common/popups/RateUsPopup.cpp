#include "ui/common/popups/RateUsPopup.h"

#include "analytics/StoreService.h"
#include "engine/platform/Settings.h"
#include "engine/scene/ComponentClass.h"
#include "ui/common/SupportMail.h"
#include "ui/common/popups/PopupController.h"

namespace torvane {

COMPONENT(RateUsPopup)
COMPONENT(FeedbackPopUp)

namespace {

constexpr const char* kHasRated = "DidRateUs";

} // namespace

void RateUsPopup::OpenRateUsPopUp() {
    if (World::Current().System<Settings>().HasKey(kHasRated) || !PopupController::Exists()) return;
    PopupController::Instance().AddPopupFirst("RateUsPopup");
    PopupController::Instance().OpenPopupQueue();
}

void RateUsPopup::Init() {
    confirmButton->SetListener(*this, [this] {
        StoreService::OpenStoreRating();
        SoundConfirm();
        PopupController::Instance().ExitPopup();
        World::Current().System<Settings>().SetInt(kHasRated, 1);
    });
    declinedRatingButton->SetListener(*this, [] { PopupController::Instance().LeaveFor("FeedbackPopUp"); });
}

void FeedbackPopUp::Init() {
    confirmButton->SetListener(*this, [this] {
        WriteToSupport();
        SoundConfirm();
    });
    backButton->SetListener(*this, [] { PopupController::Instance().ClosePopup(); });
}

} // namespace torvane
