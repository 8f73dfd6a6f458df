#pragma once
#include "shop/rules/ShopPopups.h"
#include "ui/common/popups/PopupRequest.h"

namespace torvane {

// Tells what is in a pack for certain, before it is paid.
class BoosterContentPopup : public PopupFor<BoosterOffer> {
public:
    void Show(const BoosterOffer& shown) override;

    Ref<Image> league;
    // Of cards.
    Ref<SceneObject> subtitle;
    Ref<Label> bubbleText;
    // Only of blueprints.
    Ref<SceneObject> chances;
    Ref<Label> chancesText;
    DERIVED_MEMBERS(PopupInfo, league, subtitle, bubbleText, chances, chancesText)
};

} // namespace torvane
