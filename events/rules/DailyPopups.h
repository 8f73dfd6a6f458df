#pragma once

namespace torvane {

// How the day's races work.
struct DailyRaceExplanation {
    static constexpr const char* kLayout = "DailyRacePopup";
    // They have just been opened to the player: from here he goes on to them.
    bool leadsThere = false;
};

} // namespace torvane
