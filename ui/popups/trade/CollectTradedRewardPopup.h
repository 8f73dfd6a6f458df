#pragma once
#include "ui/common/popups/PopupInfo.h"

namespace torvane {

// Pays for the blueprint that a friend has taken off the player.
class CollectTradedRewardPopup : public PopupInfo {
public:
    void Init() override;

    Ref<Image> tradedItem;
    Ref<Label> amountTraded;
    Ref<Image> flag;
    Ref<Label> buyerName;
    DERIVED_MEMBERS(PopupInfo, tradedItem, amountTraded, flag, buyerName)
};

} // namespace torvane
