#pragma once
#include "engine/ui/Label.h"
#include "ui/common/TimerRefresher.h"

namespace torvane {

// Heads a part of the shop and comes and goes with it.
class ShopHeader : public Component {
public:
    // In percent; 0 for none. `isForVip`: for subscribers alone.
    void ShowDiscount(int32_t percent, bool isForVip);
    // Until when all of it is on offer.
    void ShowEnd(DateTime end);

    void OnCreated() override;

    Ref<Label> title;
    // What it says on days with a discount, in place of its own words.
    std::string discountKey;
    std::string vipKey;
    Color vipColor;
    Ref<TimerRefresher> timer;
    Ref<SceneObject> discountFlag;
    Ref<Label> discountValue;
    MEMBERS(title, discountKey, vipKey, vipColor, timer, discountFlag, discountValue)

private:
    std::string m_key;
    Color m_color;
};

} // namespace torvane
