#pragma once
#include "core/kinds/LeagueType.h"

#include <cstdint>
#include <vector>

namespace torvane {

// Where league points lead. Leagues are numbered from 5, where everybody begins, to 1 at the top; a league's divisions
// count down to 1, behind which the next league begins.
class LeagueLadder {
public:
    struct Place {
        int32_t league = 5;
        int32_t division = 1;

        bool operator==(const Place&) const = default;
    };

    static constexpr int32_t kLowestLeague = 5;
    static constexpr int32_t kTopLeague = 1;

    LeagueLadder() = default;
    // For each league from the lowest up, the points at which its divisions end. The top league has only one division.
    explicit LeagueLadder(std::vector<std::vector<int32_t>> ends) : m_ends(std::move(ends)) {}

    Place PlaceOf(int32_t points) const;
    // From where to where the points lead within their division. Whoever has no division above him has reached the end.
    struct Step {
        int32_t begin = 0;
        int32_t end = 0;
    };
    Step StepOf(int32_t points) const;
    // The points with which the league begins; nobody falls below them.
    int32_t FloorOf(int32_t points) const;

    // 1 for the lowest league, 5 for the top one: the place of its row in tables.
    static constexpr int32_t RankOf(int32_t league) { return 6 - league; }
    static constexpr LeagueType TypeOf(int32_t league) { return static_cast<LeagueType>(league); }

private:
    std::vector<std::vector<int32_t>> m_ends;
};

} // namespace torvane
