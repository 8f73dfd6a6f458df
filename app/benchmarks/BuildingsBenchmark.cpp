/*
 * Measures how long a building's screen takes to open: the slots are filled once, then each round
 * raises the event for entering and plays one frame. Leaving gets a frame of its own with the
 * clock stopped, so that the next round enters the building anew.
 */
#include "app/preview/PlayerAtHome.h"
#include "core/events/EventService.h"
#include "engine/ui/ScriptedPlayer.h"
#include "hq/rules/CardLists.h"
#include "hq/screens/BuildingEvents.h"

#include <benchmark/benchmark.h>

namespace torvane {
namespace {

// A building's screen with a card in each slot, until its first frame is arranged.
void FullBuildingOpened(benchmark::State& state, BuildingType building) {
    PlayerAtHome home;
    World& world = home.world;
    std::ranges::fill(System<UserService>().BuildingSlots.at(building), 0);
    DepartmentSlots& slots = System<DepartmentSlots>();
    for (const DepartmentSlot* slot : slots.SlotsOf(building)) {
        const ItemList cards = CardLists::ForSlot(*slot);
        // ForSlot may find no card, and front() of an empty list is undefined.
        if (!cards.empty()) slots.Equip(*slot, cards.front());
    }
    for (auto _ : state) {
        EventService::Raise(OnBuildingEntered{building});
        world.Advance(ScriptedPlayer::kFrame);
        state.PauseTiming();
        EventService::Raise(OnBuildingLeft{building});
        world.Advance(ScriptedPlayer::kFrame);
        state.ResumeTiming();
    }
}
BENCHMARK_CAPTURE(FullBuildingOpened, Factory, BuildingType::FACTORY)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(FullBuildingOpened, Research, BuildingType::RESEARCH)->Unit(benchmark::kMillisecond);

} // namespace
} // namespace torvane
