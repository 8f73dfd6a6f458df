#pragma once
#include "engine/base/DateTime.h"
#include "engine/base/Members.h"

#include <cstdint>
#include <string>
#include <vector>

namespace torvane {

// A racing event as the backend knows it; how it is played stands in the content of its name.
struct RacingEventView {
    struct Rule {
        std::string rule;
        std::string value;
        MEMBERS(rule, value)
    };
    struct Phase {
        int64_t durationSeconds = 0;
        std::vector<Rule> rules;
        MEMBERS(durationSeconds, rules)
    };
    // One for each step of its rewards, with the same points.
    struct ScoreReward {
        bool claimed = false;
        MEMBERS(claimed)
    };

    std::string id;
    std::string leaderboardId;
    DateTime endTime;
    // The first one's rule "EventName" names the content.
    std::vector<Phase> allPhases;
    std::vector<ScoreReward> scoreRewards;
    MEMBERS(id, leaderboardId, endTime, allPhases, scoreRewards)
};

struct RacingEventList {
    std::vector<RacingEventView> running;
    // The latest one that is over and in which the player has points, however long ago.
    std::vector<RacingEventView> done;
    MEMBERS(running, done)
};

} // namespace torvane
