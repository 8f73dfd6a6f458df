#pragma once
#include "devtools/StaffControl.h"

namespace torvane {

// Purchases, subscriptions, adverts and discounts, without money.
StaffControls GetShopControls();

} // namespace torvane
