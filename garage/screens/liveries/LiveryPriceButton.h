#pragma once
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "garage/rules/LiverySale.h"

namespace torvane {

// The way to the livery that a car tries on: its price, or the club, whose members may wear all.
class LiveryPriceButton : public Component {
public:
    // Gives way to `instead` when there is nothing to get. `withCar`: the car waits to be unlocked.
    void Show(int32_t liveryId, bool withCar = false);
    bool IsSelling() const { return vipButton->IsSelfActive(); }

    void Buy();
    void BecomeVip();

    Ref<Button> buyButton;
    Ref<Label> buyText;
    Ref<SceneObject> vipButton;
    Ref<SceneObject> instead;
    // Members confirm what they want to wear; otherwise the car simply wears it.
    bool asksMembers = false;
    MEMBERS(buyButton, buyText, vipButton, instead, asksMembers)
    OPERATIONS(Buy, BecomeVip)

private:
    bool IsToConfirm(const LiverySale& sale) const;
    void ShowPrice(const LiverySale& sale);

    int32_t m_liveryId = 0;
    bool m_isWithCar = false;
};

} // namespace torvane
