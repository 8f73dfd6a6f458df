/*
 * Checks the bar's fillAmount for five values, first set at once and then after a run of ten
 * points that ends on the value.
 */
#include "ui/common/ScreenFixture.h"
#include "ui/common/home/HQGauge.h"

namespace torvane {
namespace {

TEST_F(ScreenTest, AGaugeStandsBetweenTheThresholdsAroundItsValueAndRunsFromOneToTheNext) {
    Show("<Copy name='Cups' of='Prefabs/HQ/Gauge' maxAmountKey='TopBar.NextLeaguePoints'/>");
    auto& gauge = The<HQGauge>("Cups");
    gauge.SetThresholds({100, 300, 600, 1000});
    struct Case {
        int32_t value;
        float standing;
        float afterRun;
    };
    // Set at once, 700 is measured from 300 to 1000, so 400/700; a run from 690 measures from 600
    // to 1000, so 100/400.
    for (const auto& [value, standing, afterRun] : {Case{50, 0.5f, 0.5f}, Case{150, 0.25f, 0.25f}, Case{300, 0.4f, 0},
                                                    Case{700, 4 / 7.0f, 0.25f}, Case{1000, 1, 1}}) {
        gauge.FillBarWithoutAnimation(value);
        EXPECT_FLOAT_EQ(gauge.gauge->fillAmount, standing) << value;
        gauge.StartAnim(value - 10, value, 1);
        world.AdvanceFor(1.5);
        EXPECT_FLOAT_EQ(gauge.gauge->fillAmount, afterRun) << "after a run to " << value;
    }
}

} // namespace
} // namespace torvane
