#pragma once
#include "engine/ui/Label.h"
#include "garage/screens/trading/SideFlag.h"
#include "player/social/TradingService.h"

namespace torvane {

// Friends have blueprints of the car in view, or need one that the player can spare; a tap leads to them.
class WorkshopTradeSideFlag : public SideFlag {
public:
    // It comes once it is known what friends have and need.
    void ShowFor(int32_t car);

    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;

    Ref<Label> blueprintNum;
    Ref<Label> blueprintText;
    Ref<Rectangle> highlight;
    DERIVED_MEMBERS(SideFlag, blueprintNum, blueprintText, highlight)

private:
    Task<> Ask(int32_t car);
    void Tell();
    void LeadThere() const;
    // How many friends need what the player can spare.
    int32_t CountWishes() const;
    Routine Shine();

    int32_t m_car = 0;
    // Where the light begins.
    Vector2 m_start;
};

} // namespace torvane
