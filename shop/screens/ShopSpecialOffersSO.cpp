/*
 * Reads the looks of the special offers from built-in data once, when it is constructed, and
 * answers from that list by product id. Tint goes through Find, so an unknown product changes
 * nothing.
 */
#include "shop/screens/ShopSpecialOffersSO.h"

#include "core/content/BuiltInData.h"
#include "engine/base/FindIn.h"
#include "engine/scene/Template.h"

namespace torvane {

ShopSpecialOffersSO::ShopSpecialOffersSO()
    : m_infos(ReadBuiltInData<std::vector<SpecialsOffersAdditionnalInfos>>("SpecialOffers")) {
    for (const SpecialsOffersAdditionnalInfos& look : m_infos) {
        // An unknown layout throws here, so a finished object names only layouts that were found.
        if (!System<Resources>().Find<Template>(look.layout))
            throw JsonError("there is no layout " + look.layout, "SpecialOffers." + look.specialOfferId);
    }
}

const SpecialsOffersAdditionnalInfos* ShopSpecialOffersSO::Find(std::string_view productId) const {
    return FindIn(m_infos, productId, &SpecialsOffersAdditionnalInfos::specialOfferId);
}

void ShopSpecialOffersSO::Tint(Image& light, std::string_view productId) const {
    const SpecialsOffersAdditionnalInfos* look = Find(productId);
    const std::optional<Color> color = look ? Color::FromHex(look->color) : std::nullopt;
    // The light keeps its own alpha, and a colour that can't be read leaves it as it is.
    if (color) light.color = {color->r, color->g, color->b, light.color.a};
}

} // namespace torvane
