#pragma once
#include "cards/items/Item.h"
#include "engine/ui/Image.h"
#include "ui/common/lists/BaseList.h"

namespace torvane {

// A livery that the shown car can wear.
struct LiveryChoice {
    int32_t id = 0;
    // The car wears it now, if only to try it.
    bool isShown = false;
    bool isOwned = false;
    // Members may use it.
    bool isForVip = false;

    bool operator==(const LiveryChoice&) const = default;
};

class LiveryIcon : public BaseListElement<LiveryChoice> {
public:
    void UpdateElement() override;

    Ref<Image> iconImage;
    Ref<SceneObject> highlight;
    Ref<SceneObject> checkMark;
    Ref<SceneObject> vipIcon;
    MEMBERS(iconImage, highlight, checkMark, vipIcon)
};

// The liveries of one car.
class LiveryList : public BaseList<LiveryChoice> {
public:
    // Those that are sold now or that the player has.
    void ShowLiveries(const Item& car, int32_t shownLivery);

    DERIVED_MEMBERS(BaseList<LiveryChoice>)
};

} // namespace torvane
