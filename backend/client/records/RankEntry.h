#pragma once
#include "engine/base/Members.h"

#include <cstdint>
#include <map>
#include <string>

namespace torvane {

// One place on a board.
struct RankEntry {
    int64_t playerId = 0;
    // From 1; 0 for whoever isn't on the board.
    int32_t rank = 0;
    double score = 0;
    std::map<std::string, std::string> stats;
    MEMBERS(playerId, rank, score, stats)

    bool operator==(const RankEntry&) const = default;
    // Empty when there is none of that name.
    std::string Stat(const std::string& name) const {
        const auto found = stats.find(name);
        return found == stats.end() ? std::string() : found->second;
    }
};

} // namespace torvane
