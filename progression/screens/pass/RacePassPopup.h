#pragma once
#include "progression/screens/pass/PassSalePopup.h"
#include "ui/common/TimerRefresher.h"

namespace torvane {

// The race pass for sale: all that it holds, until when, and its price. One copy fills the screen, another one comes by
// the way.
class RacePassPopup : public PassSalePopup {
public:
    Ref<TimerRefresher> offerTimer;
    Ref<Image> neckBadge;
    // May be missing.
    Ref<Label> seasonName;
    // Each may be missing: what shows that the pass costs less now, and what gives way to that.
    Ref<SceneObject> promoRacepass;
    Ref<SceneObject> hideDuringPromo;
    Ref<Label> discount;
    Ref<Label> oldPrice;
    Ref<TimerRefresher> promoTimer;
    Ref<Button> quitButton;
    DERIVED_MEMBERS(PopupInfo, offerTimer, neckBadge, seasonName, promoRacepass, hideDuringPromo, discount, oldPrice,
                    promoTimer, quitButton)

protected:
    void Show(const PassSale& sale) override;

private:
    void ShowDiscount(const PassSale& sale);
    void GoToShop();
};

} // namespace torvane
