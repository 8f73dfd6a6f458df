#pragma once
#include "analytics/StoreKind.h"

#include <string>

namespace torvane {

// The application store that this build belongs to, told from its application id.
namespace StoreService {

StoreKind GetStore();
std::string GetStoreName();
// The game's page in that store.
std::string GetStoreUrl();
void OpenStoreWebPage();
// Asks for a rating: in the game where the store can do that, else on its page.
void OpenStoreRating();

} // namespace StoreService

} // namespace torvane
