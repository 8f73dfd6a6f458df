/*
 * Builds two texts with colour tags from what the shop's catalogue says: the cards in a booster,
 * and the chance of a blueprint by rarity. Both walk the rarities in a fixed order, skip those
 * with nothing to tell and take each colour from the configuration. When nothing is left, the text
 * is empty.
 */
#include "shop/screens/BoosterText.h"

#include "core/config/Configuration.h"
#include "core/locale/LocalizationHelpers.h"
#include "engine/base/EnumNames.h"
#include "engine/base/Format.h"
#include "engine/base/Texts.h"
#include "shop/rules/ShopCatalogue.h"

namespace torvane {
namespace {

std::string NameOf(CardRarity rarity) {
    return LocalizationHelpers::Localize("Rarity." + std::string(EnumName(rarity)));
}

} // namespace

std::string BoosterText(const std::string& booster, bool isLong) {
    std::string text;
    for (const CardRarity rarity :
         {CardRarity::COMMON, CardRarity::RARE, CardRarity::EPIC, CardRarity::LEGENDARY, CardRarity::BLUEPRINT}) {
        const int32_t count = System<ShopCatalogue>().CardsInBooster(booster, rarity);
        // The long form has no line for common cards, even if the booster holds some; the short
        // form counts them too.
        if (count <= 0 || (isLong && rarity == CardRarity::COMMON)) continue;
        const std::string color = Configuration::GetRarityColor(rarity).ToHex();
        if (!text.empty()) text += isLong ? "\n" : "   ";
        // The colour is used twice, so that the card sprite matches the number beside it.
        text += Format("<color=#{0}>{1} <sprite name=CARDCOUNT color=#{0}>", color, count);
        if (isLong) {
            text += ' ';
            text += rarity == CardRarity::BLUEPRINT ? System<Texts>().Get("Generic.Blueprint", count) : NameOf(rarity);
        }
        text += "</color>";
    }
    return text;
}

std::string DropRateText() {
    std::string text;
    for (const CardRarity rarity : {CardRarity::COMMON, CardRarity::RARE, CardRarity::EPIC}) {
        const float rate = System<ShopCatalogue>().BlueprintDropRate(rarity);
        if (rate <= 0) continue;
        if (!text.empty()) text += '\n';
        // The cast cuts the fraction off: a rate of 0.125 is written as 12 percent.
        text += Format("<color=#{0}>{1} {2}</color>", Configuration::GetRarityColor(rarity).ToHex(), NameOf(rarity),
                       System<Texts>().Get("Generic.Percent", static_cast<int32_t>(rate * 100)));
    }
    return text;
}

} // namespace torvane
