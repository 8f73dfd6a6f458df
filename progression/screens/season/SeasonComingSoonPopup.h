#pragma once
#include "ui/common/popups/PopupInfo.h"

namespace torvane {

// In a season's last week: which one comes next, and what makes it special.
class SeasonComingSoonPopup : public PopUpClosableByConfirmButton {
public:
    void Init() override;
    std::optional<bool> CanClose() const override { return false; }

    Ref<Label> dateBadge;
    Ref<Image> rewardsImage;
    DERIVED_MEMBERS(PopupInfo, dateBadge, rewardsImage)
};

} // namespace torvane
