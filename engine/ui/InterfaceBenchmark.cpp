/*
 * Measures how long a full screen takes to arrange and draw, and how much memory work a changing
 * text causes. Each benchmark builds its own Screen300 before the timed loop, so reading the
 * layout doesn't count. Where allocations matter, the global counter is read after that
 * preparation, and the difference is reported per iteration.
 */
#include "engine/base/CountedAllocations.h"
#include "engine/scene/ContentSource.h"
#include "engine/scene/Template.h"
#include "engine/ui/Label.h"
#include "engine/ui/UserInterface.h"

#include <benchmark/benchmark.h>
#include <charconv>

namespace torvane {
namespace {

// 300 widgets: fifty rows of a panel, an icon, a name, a number, a button and its text.
struct Screen300 {
    Screen300() {
        UseContent(OpenContent());
        std::string rows;
        for (int i = 0; i < 50; ++i) {
            rows += R"(<Image name="Row" shape="Cut" corner="12" border="2">
                           <Image name="Icon" anchors="left" size="40 40" shape="Round"/>
                           <Label name="Name" anchors="left" size="300 40" text="A driver's name"/>
                           <Label name="Number" anchors="right" size="200 40" text="0" hasTabularDigits="true"/>
                           <Image name="Button" anchors="right" size="200 40" shape="Slant"><Button/>
                               <Label name="Text" anchors="fill" text="Equip"/></Image>
                       </Image>)";
        }
        Copy(Template("Screen", "<Canvas name='Canvas'><Grid name='Rows' anchors='fill' cell='500 60' spacing='4'>" +
                                    rows + "</Grid></Canvas>"));
        // One frame and one drawing in advance, so that what is done just the first time stays out
        // of the measurement.
        world.Advance(0.016);
        interface.Draw();
    }
    // Must stand before interface: members are initialised in this order, and the system is asked
    // for when the world is there.
    World world;
    UserInterface& interface = System<UserInterface>();
};

void ArrangeAndDrawAScreen(benchmark::State& state) {
    Screen300 screen;
    const int64_t before = g_allocations;
    for (auto _ : state) {
        screen.interface.ArrangeAll();
        benchmark::DoNotOptimize(screen.interface.Draw());
    }
    state.counters["allocations"] =
        benchmark::Counter(static_cast<double>(g_allocations - before), benchmark::Counter::kAvgIterations);
}
BENCHMARK(ArrangeAndDrawAScreen)->Unit(benchmark::kMicrosecond);

// Draws without arranging, so the difference to the benchmark above is the cost of ArrangeAll.
void DrawAScreen(benchmark::State& state) {
    Screen300 screen;
    for (auto _ : state) benchmark::DoNotOptimize(screen.interface.Draw());
}
BENCHMARK(DrawAScreen)->Unit(benchmark::kMicrosecond);

// A label that shows something else every frame, once all room for it is there.
void ShowEveryFrame(benchmark::State& state, const std::string& before, const std::string& behind) {
    Screen300 screen;
    auto& label = *screen.world.Find<Label>();
    int number = 0;
    const auto show = [&] {
        char digits[16];
        // Starting at a million keeps the number at seven digits for almost nine million rounds,
        // so the text keeps its length. The buffer of 16 holds any int, and assign can use the
        // room that the string already has.
        label.text.assign(before).append(digits, std::to_chars(digits, digits + 16, 1000000 + ++number).ptr);
        label.text.append(behind);
        screen.interface.ArrangeAll();
        screen.interface.Draw();
    };
    // A hundred rounds to warm up, before the allocations are counted.
    for (int i = 0; i < 100; ++i) show();
    const int64_t known = g_allocations;
    for (auto _ : state) show();
    state.counters["allocations"] =
        benchmark::Counter(static_cast<double>(g_allocations - known), benchmark::Counter::kAvgIterations);
}
void LabelWhoseNumberChangesEveryFrame(benchmark::State& state) { ShowEveryFrame(state, "", ""); }
// The same number among tags for a sprite, even spacing and a smaller size, which shows what
// reading the tags adds.
void TimerThatRunsEveryFrame(benchmark::State& state) {
    ShowEveryFrame(state, "<sprite name=\"CHRONO\" color=#FFFFFF> <mspace=0.45em>", "</mspace> <size=70%>s</size>");
}
BENCHMARK(LabelWhoseNumberChangesEveryFrame)->Unit(benchmark::kMicrosecond);
BENCHMARK(TimerThatRunsEveryFrame)->Unit(benchmark::kMicrosecond);

} // namespace
} // namespace torvane
