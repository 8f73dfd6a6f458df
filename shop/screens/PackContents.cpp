/*
 * Fills a pack's display with a tile for each reward and a flag for its worth, both from the same
 * payouts.
 */
#include "shop/screens/PackContents.h"

#include "cards/screens/GiftTile.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/DestroyChildren.h"
#include "shop/purchases/Goods.h"

namespace torvane {

COMPONENT(PackContents)

void ShowValue(SceneObject& flag, Label& text, const std::vector<Payout>& payouts) {
    // The worth comes as a payout of subtype VALUE, and the first one counts: a quantity of 3 puts
    // 3 into the text.
    const auto worth = std::ranges::find(payouts, "VALUE", &Payout::subtype);
    flag.SetActive(worth != payouts.end());
    if (worth != payouts.end()) text.SetKey("Shop.TimesValue", static_cast<int32_t>(worth->quantity));
}

void PackContents::Show(const std::vector<Payout>& payouts) {
    DestroyChildren(*things);
    for (const Reward& reward : RewardsOf(payouts)) Copy(*thing, things.Get()).Get<GiftTile>()->Show(reward);
    ShowValue(*value, *valueText, payouts);
}

} // namespace torvane
