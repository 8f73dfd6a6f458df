#pragma once
#include <string>

namespace torvane {

// The shop has other offers than before: a new day, a new building, a subscription.
struct OnShopChanged {};
// The gift for an advert can be taken.
struct OnVideoGiftAvailable {};
// The store hasn't sold it. The whole id of the product.
struct OnPurchaseFail {
    std::string id;
};
// He has paid, but his goods can't come yet: they do at a later arrival at home at the latest.
struct OnPurchaseWaits {
    std::string id;
};

} // namespace torvane
