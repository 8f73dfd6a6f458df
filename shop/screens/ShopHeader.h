#pragma once
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "ui/common/TimerRefresher.h"

namespace torvane {

// Heads a part of the shop and comes and goes with it.
class ShopHeader : public Component {
public:
    // In percent; 0 for none. `isForVip`: for subscribers alone.
    void ShowDiscount(int32_t percent, bool isForVip);
    // Until when all of it is on offer; none for always.
    void ShowEnd(const std::optional<DateTime>& end);

    void OnCreated() override;

    Ref<Label> title;
    // What it says on days with a discount, in place of its own words.
    std::string discountKey;
    std::string vipKey;
    Color vipColor;
    Ref<TimerRefresher> timer;
    // On such days; in a colour of its own for subscribers.
    Ref<Image> ground;
    Color vipGround;
    Ref<SceneObject> discountFlag;
    Ref<Label> discountValue;
    Ref<SceneObject> vipFlag;
    MEMBERS(title, discountKey, vipKey, vipColor, timer, ground, vipGround, discountFlag, discountValue, vipFlag)

private:
    std::string m_key;
    Color m_color;
    Color m_ground;
};

} // namespace torvane
