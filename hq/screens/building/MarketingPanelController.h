#pragma once
#include "hq/rules/DailyIncome.h"
#include "hq/screens/building/GenericPanelController.h"
#include "hq/screens/building/MarketingItemController.h"

namespace torvane {

// The marketing building. What merchandise has earned lies on its cards: a tap on one of them collects all of it, and
// so does leaving.
class MarketingPanelController : public GenericPanelController {
public:
    void Collect();

    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;

    // In the order of the merchandising slots.
    std::vector<Ref<MarketingItemController>> marketingControllers;
    DERIVED_MEMBERS(GenericPanelController, marketingControllers)
    DERIVED_OPERATIONS(GenericPanelController, Collect)

private:
    void CheckIncome();

    // What the plates show, and whose it is.
    std::optional<DailyIncome::Day> m_shown;
    int m_record = 0;
};

} // namespace torvane
