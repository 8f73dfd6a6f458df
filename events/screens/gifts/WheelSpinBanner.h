#pragma once
#include "core/scenes/SceneEvents.h"
#include "events/rules/PrizeWheel.h"
#include "ui/common/home/Banner.h"

namespace torvane {

// Leads to the prize wheel: the day's free spin waits there, or a golden one with its price.
class WheelSpinBanner : public Banner {
public:
    // Once the first run's team has its account: nothing that is won before would be kept.
    bool IsAvailable() const override;
    void OnCreated() override;

    std::shared_ptr<const Picture> freeSpinSprite;
    std::shared_ptr<const Picture> premiumSpinSprite;
    Ref<Label> title;
    Ref<Label> price;
    DERIVED_MEMBERS(Banner, freeSpinSprite, premiumSpinSprite, title, price)

protected:
    void InitDisplayAndListeners() override;

private:
    // He may have come from the wheel.
    void HearHome(const OnHQScenesLoaded&) { ShowSpin(); }
    void ShowSpin();

    PrizeWheel& m_wheel = System<PrizeWheel>();
};

} // namespace torvane
