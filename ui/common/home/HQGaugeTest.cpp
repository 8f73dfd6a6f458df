#include "ui/common/ScreenFixture.h"
#include "ui/common/home/HQGauge.h"

namespace torvane {
namespace {

TEST_F(ScreenTest, AGaugeRunsFromTheThresholdReachedToTheNext) {
    Show("<Copy name='Cups' of='Prefabs/HQ/Gauge' maxAmountKey='TopBar.NextLeaguePoints'/>");
    auto& gauge = The<HQGauge>("Cups");
    gauge.SetThresholds({100, 300, 600, 1000});
    for (const auto& [value, fill] : {std::pair(50, 0.5f), std::pair(150, 0.25f), std::pair(300, 0.0f),
                                      std::pair(700, 0.25f), std::pair(1000, 1.0f)}) {
        gauge.FillBarWithoutAnimation(value);
        EXPECT_FLOAT_EQ(gauge.gauge->fillAmount, fill) << value;
        gauge.StartAnim(value - 10, value, 1);
        world.AdvanceFor(1.5);
        EXPECT_FLOAT_EQ(gauge.gauge->fillAmount, fill) << "after a run to " << value;
    }
}

} // namespace
} // namespace torvane
