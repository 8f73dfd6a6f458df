/*
 * Measures the ranking in three ways: opening it, scrolling through it and leaving it at rest. The
 * constructor of Ranking opens the board once with drawing, so the measured frames start from a
 * board that has been shown before. They then go through PlayFrame, which advances the world
 * without drawing.
 */
#include "app/preview/PlayerAtHome.h"
#include "engine/platform/Display.h"
#include "engine/render/Renderer.h"
#include "engine/ui/ScrollView.h"
#include "social/screens/SeasonBoard.h"
#include "ui/common/home/BottomPanelController.h"

#include <benchmark/benchmark.h>

namespace torvane {
namespace {

constexpr double kFrame = 1.0 / 60;

// The player looks at the ranking on his phone.
class Ranking {
public:
    Ranking() {
        EnsureDisplay();
        m_renderer = std::make_unique<Renderer>(nullptr, m_home.world.screen.Size());
        m_renderer->SetPatience(false);
        Open();
    }

    void Open() {
        // The click only asks for the board; frames must be played until it says that it is shown.
        System<BottomPanelController>().OnLeaderBoardClicked(LeaderboardType::World);
        while (!Board().IsShown()) DrawFrame();
    }
    // Without the pictures of the scenes, which aren't there.
    void DrawFrame() {
        m_home.world.Advance(kFrame);
        m_renderer->Draw(m_home.world);
    }
    void PlayFrame() { m_home.world.Advance(kFrame); }
    // The board must exist in the world, as the result of Find is followed unchecked.
    SeasonBoard& Board() { return *m_home.world.Find<SeasonBoard>(); }

private:
    PlayerAtHome m_home{{.size = {540, 1170}}};
    std::unique_ptr<Renderer> m_renderer;
};

// The longest frame of each opening counts.
void OpenTheRanking(benchmark::State& state) {
    Ranking ranking;
    for (auto _ : state) {
        System<BottomPanelController>().OnLeaderBoardClicked(LeaderboardType::World);
        double longest = 0;
        while (!ranking.Board().IsShown()) {
            const auto start = std::chrono::steady_clock::now();
            ranking.PlayFrame();
            longest =
                std::max(longest, std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count());
        }
        state.SetIterationTime(longest);
    }
}
BENCHMARK(OpenTheRanking)->Unit(benchmark::kMillisecond)->UseManualTime();

// From one end of a hundred rows to the other, twenty frames each way.
void ScrollTheRanking(benchmark::State& state) {
    Ranking ranking;
    int frame = 0;
    for (auto _ : state) {
        // The position runs between 1 and 0: frame 1 gives |1 - 20| / 20 = 0.95, frame 20 gives 0,
        // and frame 40 is back at 1 because 40 % 40 is 0.
        ranking.Board().scroll->SetVerticalPosition(static_cast<float>(std::abs(++frame % 40 - 20)) / 20);
        ranking.PlayFrame();
    }
}
BENCHMARK(ScrollTheRanking)->Unit(benchmark::kMillisecond)->UseRealTime();

void LookAtTheRanking(benchmark::State& state) {
    Ranking ranking;
    for (auto _ : state) ranking.PlayFrame();
}
BENCHMARK(LookAtTheRanking)->Unit(benchmark::kMillisecond)->UseRealTime();

} // namespace
} // namespace torvane
