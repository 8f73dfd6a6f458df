#pragma once
#include "player/social/TradingService.h"
#include "social/rules/FriendPopups.h"
#include "ui/common/popups/PopupRequest.h"

namespace torvane {

// Takes one of a friend's spare blueprints, the day's present.
class BuyTradeBlueprintPopup : public PopupFor<BuyTradeBlueprint> {
public:
    void Show(const BuyTradeBlueprint& order) override;

    Ref<Image> tradedItem;
    Ref<Label> progressText;
    Ref<Image> progressBar;
    Ref<Label> amountToTrade;
    Ref<Image> flag;
    Ref<Label> buyerName;
    Ref<SceneObject> loadingBuy;
    DERIVED_MEMBERS(PopupInfo, tradedItem, progressText, progressBar, amountToTrade, flag, buyerName, loadingBuy)

private:
    Task<> BuyRewards(std::string friendId, int32_t car);
    void ShowWaiting(bool isWaiting);

    // Popups are used again: an answer to an earlier one closes nothing.
    int m_showing = 0;
};

} // namespace torvane
