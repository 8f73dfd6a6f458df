#pragma once
#include "cards/items/Item.h"
#include "social/rules/FriendPopups.h"
#include "ui/common/popups/PopupRequest.h"

namespace torvane {

// The player's wish to his friends: made, changed or taken back.
class TradeStorePopup : public PopupFor<TradeStoreWish> {
public:
    void Show(const TradeStoreWish& wish) override;

    Ref<Image> carImage;
    Ref<Label> currentBlueprints;
    Ref<Label> maxBlueprints;
    // Of the button, for asking and for taking back.
    Color setupColor;
    Color setupTextColor;
    Color cancelColor;
    Color cancelTextColor;
    DERIVED_MEMBERS(PopupInfo, carImage, currentBlueprints, maxBlueprints, setupColor, setupTextColor, cancelColor,
                    cancelTextColor)

private:
    void InitDisplay(const Item& car);
    // `text`: what friends see from now on.
    void InitSetupTrade(const Item& car, const char* text);
    void InitRemoveTrade(const Item& car);
    // `act`: false when it hasn't come about.
    void Bind(std::function<bool()> act);
    void ShowButton(bool isForCancelling);

    std::function<void()> m_confirmed;
};

} // namespace torvane
