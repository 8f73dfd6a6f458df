#pragma once
#include "engine/base/Members.h"
#include "engine/ui/Image.h"

#include <string>
#include <vector>

namespace torvane {

// How a car of the season is dressed, wherever it is offered.
struct SpecialsOffersAdditionnalInfos {
    // The product that sells it.
    std::string specialOfferId;
    // The tile that shows it, and the photograph behind that.
    std::string layout;
    std::string backgroundImage;
    // "#RRGGBB"
    std::string color;
    MEMBERS(specialOfferId, layout, backgroundImage, color)
};

class ShopSpecialOffersSO {
public:
    ShopSpecialOffersSO();
    // None for an offer without a look of its own.
    const SpecialsOffersAdditionnalInfos* Find(std::string_view productId) const;
    // Gives a light the colour of that offer.
    void Tint(Image& light, std::string_view productId) const;

private:
    std::vector<SpecialsOffersAdditionnalInfos> m_infos;
};

} // namespace torvane
