#pragma once
#include "social/rules/FriendPopups.h"
#include "ui/common/popups/PopupRequest.h"

namespace torvane {

// Why a trade hasn't come about.
class TradeErrorPopup : public PopupFor<TradeError> {
public:
    void Show(const TradeError& error) override;

    DERIVED_MEMBERS(PopupInfo)
};

} // namespace torvane
