#include "app/Program.h"
#include "core/content/RacingContent.h"
#include "engine/platform/Display.h"
#include "engine/render/Renderer.h"

#include <benchmark/benchmark.h>

namespace torvane {
namespace {

// From nothing to the boot screen as the player sees it.
void FirstPicture(benchmark::State& state, const char* language) {
    EnsureDisplay();
    for (auto _ : state) {
        Program program({.size = {540, 1170}, .language = language});
        Renderer renderer(nullptr, program.world.screen.Size());
        while (!program.world.scenes.IsLoaded("Boot")) program.world.Advance(1.0 / 60);
        renderer.Capture(program.world);
    }
}
BENCHMARK_CAPTURE(FirstPicture, English, "en")->Unit(benchmark::kMillisecond)->UseRealTime();
BENCHMARK_CAPTURE(FirstPicture, Japanese, "ja")->Unit(benchmark::kMillisecond)->UseRealTime();

// From nothing to all that races are made of, without drawing.
void RacingContentLoaded(benchmark::State& state) {
    for (auto _ : state) {
        Program program({.size = {540, 1170}});
        const RacingContent& content = System<RacingContent>();
        while (content.drivers.Count() == 0) program.world.Advance(1.0 / 60);
    }
}
BENCHMARK(RacingContentLoaded)->Unit(benchmark::kMillisecond)->MeasureProcessCPUTime();

} // namespace
} // namespace torvane
