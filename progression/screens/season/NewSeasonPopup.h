#pragma once
#include "ui/common/popups/PopupInfo.h"

namespace torvane {

// Greets the player in a new season, once he has seen what the last one came to.
class NewSeasonPopup : public PopupInfo {
public:
    void Init() override;
    std::optional<bool> CanClose() const override { return false; }

    Ref<Label> dateBadge;
    Ref<Image> newSeasonRewards;
    DERIVED_MEMBERS(PopupInfo, dateBadge, newSeasonRewards)

private:
    void Confirm();
};

} // namespace torvane
