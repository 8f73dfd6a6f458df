/*
 * Advertises the livery that is lowered today and leads to it in the workshop. All texts are
 * filled once in Init, and the timer runs to the daily reset, when the offer ends.
 */
#include "garage/screens/CarLiveryDiscountPopup.h"

#include "engine/scene/ComponentClass.h"
#include "garage/rules/GarageManager.h"
#include "player/cards/GarageMemory.h"
#include "player/time/TimeService.h"
#include "ui/common/home/BottomPanelController.h"
#include "ui/common/popups/CloseAtEnd.h"
#include "ui/common/popups/PopupController.h"

namespace torvane {

COMPONENT(CarLiveryDiscountPopup)

void CarLiveryDiscountPopup::Init() {
    const auto featured = System<ItemLevelingService>().LiveryPrices.GetFeaturedLivery(
        System<UserService>().Part<GarageMemory>().OwnedLiveries, System<DatabaseService>());
    // With nothing to advertise the popup closes itself before any of its texts is set.
    if (!featured) return System<PopupController>().ClosePopup();
    const int32_t livery = featured->first;
    const int32_t car = LiveryPrices::CarOf(livery);
    const int32_t percent = featured->second.DiscountPercent();
    view->Show(livery);
    discount->SetKey("Generic.Discount", percent);
    subtitle->SetKey("Generic.DiscountTitle", percent);
    mainText->SetText(System<DatabaseService>().GetItemFromDB(car)->DisplayName());
    CloseAtEnd(*timer, System<TimeService>().NextDailyReset);
    // Car and livery are captured by value, since Init is long over at the tap. The car to show is
    // set before the workshop is opened, so that it is there when the tab comes up.
    confirmButton->SetListener(*this, [car, livery] {
        System<PopupController>().ExitPopup();
        System<GarageManager>().CarToShow = {car, livery};
        if (auto* tabs = FindSystem<BottomPanelController>()) tabs->OnWorkshopClicked(false);
    });
}

} // namespace torvane
