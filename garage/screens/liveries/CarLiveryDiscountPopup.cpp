#include "garage/screens/liveries/CarLiveryDiscountPopup.h"

#include "cards/items/DatabaseService.h"
#include "core/kinds/LiveryId.h"
#include "engine/base/LetterCase.h"
#include "engine/scene/ComponentClass.h"
#include "garage/rules/GarageManager.h"
#include "garage/rules/LiverySale.h"
#include "garage/screens/liveries/LiveryDeal.h"
#include "player/time/TimeService.h"
#include "ui/common/home/BottomPanelController.h"
#include "ui/common/popups/CloseAtEnd.h"
#include "ui/common/popups/PopupController.h"

namespace torvane {

COMPONENT(CarLiveryDiscountPopup)

void CarLiveryDiscountPopup::Init() {
    const std::optional<int32_t> featured = GetFeaturedLivery();
    if (!featured) return System<PopupController>().ClosePopup();
    const int32_t livery = *featured;
    const int32_t car = CarOfLivery(livery);
    view->Show(livery);
    discount->SetKey("Generic.Discount", LiverySale(livery).discount);
    title->SetText(ToUpperCase(System<DatabaseService>().GetItemFromDB(car)->DisplayName()));
    SetPromise(*mainText, livery);
    CloseAtEnd(*timer, System<TimeService>().NextDailyReset);
    confirmButton->SetListener(*this, [car, livery] {
        System<PopupController>().ExitPopup();
        System<GarageManager>().CarToShow = {car, livery};
        if (auto* tabs = FindSystem<BottomPanelController>()) tabs->OnWorkshopClicked(false);
    });
}

} // namespace torvane
