/*
 * Presses ten controls one after the other in a new home and plays 60 frames after each. The
 * longest frame after a press becomes the counter of that control, and the longest of them all is
 * the time of the iteration. Each frame holds both the advance of the world and the drawing of the
 * interface.
 */
#include "app/benchmarks/BusyTime.h"
#include "app/preview/PlayerAtHome.h"
#include "engine/ui/ScriptedPlayer.h"
#include "engine/ui/UserInterface.h"
#include "ui/common/popups/PopupController.h"

#include <benchmark/benchmark.h>

namespace torvane {
namespace {

// The longest frame until a screen stands that nobody has opened before, with all letters that it draws.
void OpenForTheFirstTime(benchmark::State& state, const char* language) {
    for (auto _ : state) {
        PlayerAtHome home({.language = language});
        ScriptedPlayer player;
        double longest = 0;
        const auto open = [&](const char* control) {
            // Pressed before the clock starts, so only the frames that follow count.
            player.Press(control);
            double frame = 0;
            for (int i = 0; i < 60; ++i) {
                const double start = BusyTime();
                home.world.Advance(ScriptedPlayer::kFrame);
                System<UserInterface>().Draw();
                frame = std::max(frame, BusyTime() - start);
            }
            state.counters[control] = frame;
            longest = std::max(longest, frame);
        };
        for (const char* control : {"Shop", "Leaderboard", "Workshop", "Facilities", "FACTORY", "CancelButton",
                                    "BottomPanel/HQ", "QuestsButton", "Quests/Close", "PlayButton"}) {
            open(control);
            System<PopupController>().ClosePopup();
        }
        state.SetIterationTime(longest / 1e3);
    }
}
// One iteration, since in a second one the same process would have opened these screens before.
BENCHMARK_CAPTURE(OpenForTheFirstTime, English, "en")->Unit(benchmark::kMillisecond)->UseManualTime()->Iterations(1);
BENCHMARK_CAPTURE(OpenForTheFirstTime, Japanese, "ja")->Unit(benchmark::kMillisecond)->UseManualTime()->Iterations(1);

} // namespace
} // namespace torvane
