#pragma once
#include "race/model/RaceModel.h"
#include "race/model/RaceTicket.h"

namespace torvane {

// A car's line in the standings.
struct RaceRankingEntry {
    // Whom it belongs to, where that matters in this race; in a daily race also whether it has a place that wins it.
    enum class Owner { Others, Player, Rival };

    int CarIndex = 0;
    // "03"; in the pits and out of the race a short word.
    std::string Position;
    std::string DriverName;
    Owner owner = Owner::Others;
    bool IsRetired = false;
    bool ReachesObjective = false;
    // None for opponents: only players' points matter.
    std::optional<int> RacePoints;
    TireType Tire = TireType::Soft;
    // What is left of it.
    float FillAmount = 1;
    bool operator==(const RaceRankingEntry&) const = default;
};

// From the leader to the first car that retired.
std::vector<RaceRankingEntry> TellStandings(const RaceModel& model, const RaceTicket& ticket);

} // namespace torvane
