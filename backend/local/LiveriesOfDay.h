#pragma once
#include "backend/local/ServerContext.h"

namespace torvane {

// The prices of liveries with the discounts of the running day, both as JSON text.
std::string WithTodaysDiscounts(const ServerContext& context, const std::string& liveryPrices);

} // namespace torvane
