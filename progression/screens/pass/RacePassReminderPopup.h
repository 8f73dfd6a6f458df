#pragma once
#include "progression/screens/pass/PassSalePopup.h"

namespace torvane {

// After every tenth step that was collected without the pass: what the ten would have brought as well.
class RacePassReminderPopup : public PassSalePopup {
public:
    Ref<Image> neckBadge;
    DERIVED_MEMBERS(PopupInfo, neckBadge)

protected:
    void Show(const PassSale& sale) override;
};

} // namespace torvane
