#pragma once
#include "backend/client/records/ShopMicroserviceResult.h"
#include "backend/local/ServerContext.h"

namespace torvane {

// What the shop sells. The day's offers are drawn at the first call of a day and stay the same until the next.
ShopMicroserviceResult UpdateShopWeek(ServerContext& context, std::string a_userId, std::string a_countryCode);

} // namespace torvane
