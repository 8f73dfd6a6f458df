#pragma once
#include "cards/items/DatabaseService.h"
#include "core/content/RacingContent.h"
#include "race/model/OpponentStrength.h"
#include "race/model/PlayerModel.h"
#include "race/sim/Race.h"

namespace torvane {

// Turns the participants into the cars of a race: their cards into speed, grip and skill, their places into car
// indexes.
class GridBuilder {
public:
    struct Sources {
        const RacingContent& content;
        const DatabaseService& cards;
        const TuningValues& tuning;
        const RaceTuning& race;
        const OpponentStrength& strength;
        const PlayerModel& player;
    };

    explicit GridBuilder(const Sources& sources) : m_sources(sources) {}

    // All cars of the participants, ready for a run in that state. The track is that of the circuit, and the race keeps
    // its chance and its weather. Each team gets its index.
    void InitMemoryAlignedArrays(Race& race, std::vector<RacePlayer>& participants, const CircuitVO& circuit,
                                 RacingState state) const;

private:
    float StrengthOf(const RacePlayer& team, RacingState state) const;
    ItemList CardsOf(const RacePlayer& team) const;
    void AddCar(Race& race, const RacePlayer& team, size_t carOfTeam, const ItemList& upgrades, float strength) const;
    void ApplyCrew(Race& race, int car, const ItemList& upgrades) const;

    Sources m_sources;
};

} // namespace torvane
