#pragma once
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rectangle.h"

namespace torvane {

// Lies over a merchandising card whose cash of the day waits.
class MarketingItemController : public Component {
public:
    // 0 hides it.
    void SetCollectible(int32_t amount);
    // The cash flies there, after so many seconds, and it is gone.
    void Fly(const Rectangle& target, float delay);

    void OnDisabled() override;

    Ref<Label> collectAmount;
    Ref<Button> collect;
    MEMBERS(collectAmount, collect)
};

} // namespace torvane
