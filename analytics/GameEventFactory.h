#pragma once
#include "analytics/TRVGameEvent.h"
#include "core/content/Currency.h"

#include <optional>

namespace torvane {

// The events that several screens record. All others are made where they happen.
namespace GameEventFactory {

// The player sees a price, and may pay it.
TRVGameEvent PurchasePopup(std::string itemName, const Currency& price);
TRVGameEvent PurchaseItem(std::string itemName, const Currency& price, std::optional<int32_t> cardId = std::nullopt);
// He would have, with more money.
TRVGameEvent NotEnoughCurrency(std::string itemName);
// He has opened a tab, or a screen of that weight.
TRVGameEvent VisitTab(std::string tabVisited);

} // namespace GameEventFactory

} // namespace torvane
