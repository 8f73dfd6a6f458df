#pragma once
#include "shop/rules/SpecialPacks.h"
#include "shop/screens/PackContents.h"
#include "ui/common/TimerRefresher.h"
#include "ui/common/popups/PopupInfo.h"

namespace torvane {

// Offers one of the store's packs with all that is in it. It has nothing to say once the pack isn't on offer.
class ShopPackPopup : public PopupInfo {
public:
    void Init() override;
    std::optional<bool> CanClose() const override { return true; }

    // For new players it is the one of the time.
    SpecialPack::Kind pack = SpecialPack::Kind::Starter;
    Ref<TimerRefresher> timer;
    Ref<Image> leagueImage;
    DERIVED_MEMBERS(PopupInfo, pack, timer, leagueImage)

private:
    std::optional<SpecialPack> FindPack() const;
};

// Today's discount on credits, cash or blueprints.
class DiscountPopup : public PopupInfo {
public:
    void Init() override;
    std::optional<bool> CanClose() const override { return true; }

    OfferType offers = OfferType::CREDITS;
    Ref<Label> discount;
    Ref<Label> subtitle;
    Ref<TimerRefresher> timer;
    DERIVED_MEMBERS(PopupInfo, offers, discount, subtitle, timer)
};

} // namespace torvane
