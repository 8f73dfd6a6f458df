/*
 * Measures how long the factory's screen takes to open: one raised event and one frame. The slots
 * are unlocked and filled once before the loop, and every pass closes the screen again with the
 * timer paused, so that each opening starts from the same state.
 */
#include "app/preview/SampleHome.h"
#include "core/events/EventService.h"
#include "engine/ui/ScriptedPlayer.h"
#include "hq/rules/CardLists.h"
#include "hq/screens/BuildingEvents.h"

#include <benchmark/benchmark.h>

namespace torvane {
namespace {

// The factory's screen with a card in each slot, until its first frame is arranged.
void FullFactoryOpened(benchmark::State& state) {
    SampleHome home;
    World& world = home.world;
    // Zero marks an unlocked slot.
    std::ranges::fill(System<UserService>().BuildingSlots.at(BuildingType::FACTORY), 0);
    DepartmentSlots& slots = System<DepartmentSlots>();
    for (const DepartmentSlot* slot : slots.SlotsOf(BuildingType::FACTORY)) {
        // Takes the first card that fits; front() requires that the sample home has at least one
        // for each slot.
        slots.Equip(*slot, CardLists::ForSlot(*slot).front());
    }
    for (auto _ : state) {
        EventService::Raise(OnBuildingEntered{BuildingType::FACTORY});
        world.Advance(ScriptedPlayer::kFrame);
        state.PauseTiming();
        EventService::Raise(OnBuildingLeft{BuildingType::FACTORY});
        world.Advance(ScriptedPlayer::kFrame);
        state.ResumeTiming();
    }
}
BENCHMARK(FullFactoryOpened)->Unit(benchmark::kMillisecond);

} // namespace
} // namespace torvane
