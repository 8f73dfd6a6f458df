/*
 * Presents today's featured livery with its discount, the name of its car and a countdown to the
 * next daily reset. Confirming leaves the popup, notes the car and livery in CarToShow and turns
 * to the workshop tab, if the tabs are there.
 */
#include "garage/screens/liveries/CarLiveryDiscountPopup.h"

#include "cards/items/DatabaseService.h"
#include "cards/items/ItemLevelingService.h"
#include "core/kinds/LiveryId.h"
#include "engine/scene/ComponentClass.h"
#include "garage/rules/GarageManager.h"
#include "garage/rules/LiverySale.h"
#include "player/time/TimeService.h"
#include "ui/common/home/BottomPanelController.h"
#include "ui/common/popups/CloseAtEnd.h"
#include "ui/common/popups/PopupController.h"

namespace torvane {

COMPONENT(CarLiveryDiscountPopup)

void CarLiveryDiscountPopup::Init() {
    const std::optional<int32_t> featured = GetFeaturedLivery();
    // Without a featured livery the popup closes before a label or listener is set.
    if (!featured) return System<PopupController>().ClosePopup();
    const int32_t livery = *featured;
    const int32_t car = CarOfLivery(livery);
    const DatabaseService& catalogue = System<DatabaseService>();
    // The calendar's. Where the shop offers the livery too, it costs even less.
    const int32_t percent =
        System<ItemLevelingService>().LiveryPrices.GetPriceDataOf(livery, catalogue).DiscountPercent();
    view->Show(livery);
    discount->SetKey("Generic.Discount", percent);
    subtitle->SetKey("Generic.DiscountTitle", percent);
    mainText->SetText(catalogue.GetItemFromDB(car)->DisplayName());
    CloseAtEnd(*timer, System<TimeService>().NextDailyReset);
    // Both ids are captured by value, since the tap comes after Init has returned.
    confirmButton->SetListener(*this, [car, livery] {
        System<PopupController>().ExitPopup();
        // Set before the tab changes, so that the workshop can find it when it opens.
        System<GarageManager>().CarToShow = {car, livery};
        if (auto* tabs = FindSystem<BottomPanelController>()) tabs->OnWorkshopClicked(false);
    });
}

} // namespace torvane
