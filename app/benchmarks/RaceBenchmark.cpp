#include "app/Program.h"
#include "app/preview/PlayedRace.h"
#include "engine/base/Log.h"
#include "engine/platform/Display.h"
#include "engine/render/Renderer.h"

#include <benchmark/benchmark.h>

namespace torvane {
namespace {

// A player on the first lap of a race there.
struct FirstLap {
    FirstLap(int circuit, Weather weather) : program({.size = {540, 1170}, .circuit = circuit}) {
        EnterPlayedRace(player);
        SetWeather(weather);
        StartPlayedRace(player);
    }
    void DriveOn(double seconds) {
        if (System<RaceModel>().IsPaused()) player.ReadOn();
        program.world.AdvanceFor(seconds, ScriptedPlayer::kFrame);
    }

    const LogCapture log;
    Program program;
    NewPlayer player;
};

// What a picture of it costs all cores together, on average over half a minute. Without a graphics card nearly all of
// that is drawing.
void PictureOfRace(benchmark::State& state, int circuit, Weather weather) {
    EnsureDisplay();
    FirstLap race(circuit, weather);
    Renderer renderer(nullptr, {540, 1170});
    renderer.Capture(race.program.world);
    for (auto _ : state) {
        state.PauseTiming();
        race.DriveOn(1.5);
        state.ResumeTiming();
        renderer.Capture(race.program.world);
    }
}
BENCHMARK_CAPTURE(PictureOfRace, ByDay, 24, Weather::Sunny)
    ->Iterations(20)
    ->MeasureProcessCPUTime()
    ->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(PictureOfRace, AtNight, 19, Weather::Sunny)
    ->Iterations(20)
    ->MeasureProcessCPUTime()
    ->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(PictureOfRace, InTheRain, 26, Weather::HeavyRain)
    ->Iterations(20)
    ->MeasureProcessCPUTime()
    ->Unit(benchmark::kMillisecond);

} // namespace
} // namespace torvane
