/*
 * Turns a reward into what a screen shows of it: picture, kind, name and number. LookOf first
 * passes the promise through GivenReward, lets LookOfOne choose by kind where these come from, and
 * then adds the count to the name. The version for a list calls it for each entry and joins the
 * names. CountText is the short form for a label beside a picture that is already there.
 */
#include "cards/screens/GiftLook.h"

#include "cards/items/DatabaseService.h"
#include "cards/rules/GivenReward.h"
#include "core/kinds/LiveryId.h"
#include "core/locale/AmountText.h"
#include "core/locale/LocalizationHelpers.h"
#include "engine/base/Log.h"
#include "engine/scene/Resources.h"
#include "garage/cars/CarResourcesLoader.h"
#include "player/money/CarLiveries.h"
#include "ui/common/Pictures.h"
#include "ui/common/SpritePackerService.h"

namespace torvane {

using LocalizationHelpers::GetNumberFormated;
using LocalizationHelpers::Localize;

namespace {

// An id that the database doesn't know gives an empty name.
std::string NameOf(int32_t card) {
    const auto item = System<DatabaseService>().GetItemFromDB(card);
    return item ? item->DisplayName() : "";
}

// A heap for much of it.
GiftLook LookOfMoney(const Currency& amount) {
    // `much` is the first amount that counts as a heap: 19999 of cash give "Cash_small", 20000
    // give "Cash_large". Trade tokens have the same picture on both sides, so their 0 makes no
    // difference.
    struct Look {
        const char* picture;
        const char* heap;
        int32_t much;
        const char* kind;
    };
    // By Currency::Type.
    constexpr std::array kLooks{Look{"Cash_small", "Cash_large", 20000, "Inventory.CASH"},
                                Look{"Credit_small", "Credit_large", 100, "Inventory.CREDITS"},
                                Look{"Tradetoken_single", "Tradetoken_single", 0, "Inventory.TRADETOKEN"}};
    // The enum's value is the index, so the table must keep the order of Currency::Type and grow
    // with it.
    const Look& look = kLooks[static_cast<size_t>(amount.CurrencyType)];
    return {SpritePackerService::GetSprite(amount.Value < look.much ? look.picture : look.heap), Localize(look.kind),
            AmountText(amount), GetNumberFormated(int64_t{amount.Value})};
}

// A card that isn't found counts as no car: it gets the common card picture and is called a new
// card.
GiftLook LookOfCard(int32_t id) {
    const auto card = System<DatabaseService>().GetItemFromInternalDB(id);
    const bool isCar = card && card->itemType == InventoryItem::CAR;
    return {isCar ? CarResourcesLoader::GetSpriteById(CarSpriteType::ThreeQuarter, id) : CardPicture(id),
            Localize(isCar ? "Progression.Blueprint" : "Progression.NewCard"), NameOf(id)};
}

// On packs, cash or credits.
std::shared_ptr<const Picture> PriceTag(const std::string& discount) {
    // The discount's name is the end of the picture's name. Without such a picture the error is
    // logged and the look goes on with a null picture, so its text still appears.
    auto picture = System<Resources>().Find<Picture>("Pictures/Rewards/Discount" + discount);
    if (!picture) {
        Log::Error(Format("Calendar error: Unknown discount \"{0}\". Can't select a sprite to display.", discount));
    }
    return picture;
}

GiftLook LookOfOne(const Reward& reward) {
    switch (reward.kind) {
        case Reward::Kind::Money: return LookOfMoney(reward.Amount());
        case Reward::Kind::Booster:
            return {BoosterPicture(reward.name), Localize("Progression.Pack"), BoosterName(reward.name)};
        case Reward::Kind::Card: return LookOfCard(reward.id);
        // The id of a joker is its category. JokerCard turns it into the card whose picture is
        // shown, while the text is made from the category itself.
        case Reward::Kind::Joker:
            return {CardPicture(Reward::JokerCard(reward.id)), Localize("Progression.Blueprint"),
                    LocalizationHelpers::GetGRCategoryText(reward.id)};
        // The picture is that of the livery, but the name is that of the car which wears it.
        case Reward::Kind::Livery:
            return {CarResourcesLoader::GetSpriteById(CarSpriteType::ThreeQuarter, reward.id),
                    Localize("Generic.Livery"), NameOf(CarOfLivery(reward.id))};
        // The tile writes the discount on it.
        case Reward::Kind::Discount: return {PriceTag(reward.name), "", Localize("Discount." + reward.name)};
    }
}

} // namespace

GiftLook LookOf(const Reward& promised) {
    const Reward reward = GivenReward(promised);
    GiftLook look = LookOfOne(reward);
    // Money is left out because its name already holds the amount. A count of 1 adds nothing.
    if (reward.kind != Reward::Kind::Money && reward.count > 1) look.name += " ×" + std::to_string(reward.count);
    return look;
}

GiftLook LookOf(const Rewards& rewards) {
    GiftLook all = LookOf(rewards.front());
    // The number belongs to the first reward alone, so it would mislead below a picture that
    // stands for several.
    if (rewards.size() > 1) all.number.clear();
    // Each name brings its own count along: a card "A" and two packs "B" become "A + B ×2".
    for (size_t i = 1; i < rewards.size(); ++i) all.name += " + " + LookOf(rewards[i]).name;
    return all;
}

// Uses the reward as it is passed, except that a joker's name comes through LookOf and with it
// through GivenReward. GiftTile hands over a reward that has already been through it.
std::string CountText(const Reward& reward) {
    switch (reward.kind) {
        case Reward::Kind::Money: return AmountText(reward.Amount());
        case Reward::Kind::Booster:
        case Reward::Kind::Card: return "×" + GetNumberFormated(int64_t{reward.count});
        case Reward::Kind::Joker: return LookOf(reward).name;
        case Reward::Kind::Livery: return Localize("Generic.Livery");
        case Reward::Kind::Discount: return Localize("Discount." + reward.name);
    }
}

} // namespace torvane
