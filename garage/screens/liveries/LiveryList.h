#pragma once
#include "cards/items/Item.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "garage/cars/CarResourcesLoader.h"
#include "garage/rules/LiverySale.h"
#include "ui/common/lists/BaseList.h"

namespace torvane {

// A livery that the shown car can wear.
struct LiveryChoice {
    int32_t id = 0;
    LiverySale sale;
    // The car wears it now, if only to try it.
    bool isShown = false;
};

class LiveryIcon : public BaseListElement<LiveryChoice> {
public:
    void UpdateElement() override;

    Ref<Image> iconImage;
    CarSpriteType view = CarSpriteType::SideView;
    Ref<SceneObject> highlight;
    Ref<SceneObject> discountHighlight;
    Ref<SceneObject> checkMark;
    Ref<SceneObject> vipIcon;
    Ref<SceneObject> limitedIcon;
    Ref<SceneObject> discountParent;
    Ref<Label> discountAmountText;
    // Added to the chosen one and to its picture, which also moves up.
    Vector2 selectedGrowth;
    float selectedRise = 0;
    MEMBERS(iconImage, view, highlight, discountHighlight, checkMark, vipIcon, limitedIcon, discountParent,
            discountAmountText, selectedGrowth, selectedRise)

private:
    void Resize();

    bool m_isLarge = false;
};

// The liveries of one car, in the workshop and at home.
class LiveryList : public BaseList<LiveryChoice> {
public:
    // Those that the player can get now or has.
    void ShowLiveries(const Item& car, int32_t shownLivery);

    DERIVED_MEMBERS(BaseList<LiveryChoice>)
};

} // namespace torvane
