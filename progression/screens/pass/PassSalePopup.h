#pragma once
#include "player/PlayerEvents.h"
#include "progression/rules/PassSale.h"
#include "ui/common/popups/PopupInfo.h"

namespace torvane {

// Base of the popups that sell the race pass. None stays open for a player who has it.
class PassSalePopup : public PopupInfo {
public:
    void OnCreated() override;
    void Init() override;
    std::optional<bool> CanClose() const override { return true; }

protected:
    virtual void Show(const PassSale& sale) = 0;
    // The confirm button starts the purchase.
    void Sell(const Product& product);

private:
    void HearChange(const OnRacePassChanged&);
};

} // namespace torvane
