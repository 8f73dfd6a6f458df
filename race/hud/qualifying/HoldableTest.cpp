/*
 * Checks that a tap on a control from a layout raises its step first and then -1.
 */
#include "core/events/EventService.h"
#include "engine/ui/InterfaceFixture.h"
#include "race/hud/qualifying/Holdable.h"

#include <gmock/gmock.h>

namespace torvane {
namespace {

TEST_F(InterfaceFixture, HeldControlsTellTheirStep) {
    struct Race : Component {
        void Hear(const OnStepChanged& event) { steps.push_back(event.step); }
        std::vector<int> steps;
    };
    // A step of 3 differs from the default 0, so this also proves that the layout's value is read.
    Show(R"(<Holdable name="Gaps" size="400 200" step="3"><Image/></Holdable>)");
    auto& race = Named("Gaps").Add<Race>();
    System<EventService>().AddListener(race, &Race::Hear);
    Tap("Gaps");
    EXPECT_THAT(race.steps, testing::ElementsAre(3, -1));
}

} // namespace
} // namespace torvane
