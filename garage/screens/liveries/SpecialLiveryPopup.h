#pragma once
#include "garage/screens/liveries/LiveryView.h"
#include "player/money/CarLiveries.h"
#include "shop/rules/OfferPopups.h"
#include "ui/common/popups/PopupRequest.h"

namespace torvane {

// Sells a livery for money. It waits for the store, and goes when the livery has come.
class SpecialLiveryPopup : public PopupFor<SpecialLivery> {
public:
    // Without a livery, one that is on offer now.
    void Show(const SpecialLivery& order) override;

    void OnCreated() override;

    Ref<LiveryView> view;
    DERIVED_MEMBERS(PopupInfo, view)

private:
    void HearLivery(const OnNewLiveryAcquired& news);

    int32_t m_liveryId = 0;
};

} // namespace torvane
