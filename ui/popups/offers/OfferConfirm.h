#pragma once
#include "shop/rules/ShopItemData.h"
#include "ui/common/popups/PopupInfo.h"

namespace torvane {

// The offer's price as the store or the game has it.
void ShowPrice(PopupInfo& popup, const ShopItemData& offer);
// The popup's button shows the price and buys. What is paid with money of the game closes the popup first.
void BindPurchase(PopupInfo& popup, const ShopItemData& offer);
// This button of a popup buys a product of the store; the popup closes when it is sold.
void BindProduct(Button& button, const std::string& product);

} // namespace torvane
