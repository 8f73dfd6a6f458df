#include "events/screens/gifts/GiftTile.h"

#include "cards/screens/CardLook.h"
#include "core/locale/LocalizationHelpers.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/Theme.h"
#include "events/rules/DailyPrizes.h"
#include "player/record/KnownCard.h"
#include "ui/common/GiftLook.h"

namespace torvane {

COMPONENT(GiftTile, "Rectangle")

namespace {

using Kind = Reward::Kind;

// None for a discount.
std::optional<Reward> RewardOf(const CalendarReward& gift) {
    const Rewards rewards = RewardsOf(gift);
    return rewards.empty() ? std::nullopt : std::optional(rewards.front());
}

// On packs, cash or credits.
std::shared_ptr<const Picture> PriceTag(const std::string& discount) {
    auto picture = System<Resources>().Find<Picture>("Pictures/Rewards/Discount" + discount);
    if (!picture) Log::Error(Format("Unknown discount \"{0}\". Can't select a sprite to display.", discount));
    return picture;
}

const char* ColorOfBooster(const std::string& booster) {
    if (booster.starts_with("BLUEPRINT")) return "rarityBlueprint";
    if (booster == "GOLD") return "rarityLegendary";
    return booster == "BRONZE" ? "rarityRare" : "rarityEpic";
}

} // namespace

void GiftTile::Show(const CalendarReward& gift) {
    const auto reward = RewardOf(gift);
    const bool isCard = reward && reward->kind == Kind::Card;
    const bool isJoker = reward && reward->kind == Kind::Joker;
    picture->Object().SetActive(!isCard && !isJoker);
    card->Object().SetActive(isCard);
    joker->SetActive(isJoker);
    if (discountValue) discountValue->Object().SetActive(!gift.DiscountId.empty());
    if (isCard) {
        card->SetItem(FindKnownCard(reward->id));
    } else if (isJoker) {
        jokerCategory->SetText(LocalizationHelpers::GetGRCategoryText(reward->id));
    } else {
        picture->picture = reward ? LookOf(*reward).picture : PriceTag(gift.DiscountId);
        if (discountValue) discountValue->SetKey("Generic.Discount", gift.DiscountValue);
    }
}

Color GiftTile::ColorOf(const CalendarReward& gift) {
    const Theme& theme = System<Theme>();
    const auto reward = RewardOf(gift);
    if (!reward) return theme.GetColor("credits");
    switch (reward->kind) {
        case Kind::Booster: return theme.GetColor(ColorOfBooster(reward->booster));
        case Kind::Card: return CardLook::ColorOf(*FindKnownCard(reward->id));
        case Kind::Joker: return theme.GetColor("rarityBlueprint");
        case Kind::Livery: return theme.GetColor("rarityEpic");
        default: break;
    }
    constexpr std::array kMoney{"cash", "credits", "tradeToken"};
    return theme.GetColor(kMoney[static_cast<size_t>(reward->currency)]);
}

} // namespace torvane
