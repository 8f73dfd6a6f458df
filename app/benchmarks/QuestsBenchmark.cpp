/*
 * Measures the home with quests: the frame in which their screen opens, the counting of 500 added
 * cards, and a frame at rest. Each benchmark makes its own PlayerAtHome, so none inherits the
 * progress of another.
 */
#include "app/preview/PlayerAtHome.h"
#include "cards/items/DatabaseService.h"
#include "core/events/EventService.h"
#include "engine/platform/Settings.h"
#include "engine/ui/ScriptedPlayer.h"
#include "engine/ui/UserInterface.h"
#include "progression/rules/QuestMemory.h"
#include "progression/screens/quests/QuestsUiController.h"

#include <benchmark/benchmark.h>
#include <chrono>

namespace torvane {
namespace {

// The frame in which the quests open over the home.
void QuestsOpened(benchmark::State& state) {
    PlayerAtHome home;
    System<Settings>().SetInt("ShouldShowChallengesIntroPopup", 0);
    std::chrono::duration<double, std::milli> longest{};
    for (auto _ : state) {
        const auto begin = std::chrono::steady_clock::now();
        FindSystem<QuestsUiController>()->Open();
        home.world.Advance(ScriptedPlayer::kFrame);
        System<UserInterface>().Draw();
        // Closing and the frame after it stay off the clock, yet they are needed: the next
        // iteration has to open a closed screen again.
        state.PauseTiming();
        longest = std::max<decltype(longest)>(longest, std::chrono::steady_clock::now() - begin);
        FindSystem<QuestsUiController>()->Close();
        home.world.Advance(ScriptedPlayer::kFrame);
        state.ResumeTiming();
    }
    state.counters["longest_ms"] = longest.count();
}
BENCHMARK(QuestsOpened)->Unit(benchmark::kMillisecond);

// For a quest of the day and one of the week.
void FiveHundredCardsCounted(benchmark::State& state) {
    PlayerAtHome home;
    // A reference into the player's record, so the ids set below are what the rules see. The list
    // must already hold at least four quests, as the last index is 3.
    std::vector<QuestSaveData>& quests = System<UserService>().Part<QuestMemory>().QuestsProgress;
    quests[1].QuestId = "D_CARDS_5";
    quests[3].QuestId = "W_CARDS_5";
    const ItemList cards = System<DatabaseService>().GetAllItems();
    for (auto _ : state) {
        // The cards come round again: with 200 of them, card 0 is added at i = 0, 200 and 400.
        // There must be at least one.
        for (size_t i = 0; i < 500; ++i) EventService::Raise(OnCardAdded{cards[i % cards.size()], 1});
    }
}
BENCHMARK(FiveHundredCardsCounted)->Unit(benchmark::kMicrosecond);

// While nothing changes.
void HomeRests(benchmark::State& state) {
    PlayerAtHome home;
    for (auto _ : state) home.world.Advance(ScriptedPlayer::kFrame);
}
BENCHMARK(HomeRests)->Unit(benchmark::kMicrosecond);

} // namespace
} // namespace torvane
