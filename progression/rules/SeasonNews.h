#pragma once
#include "player/time/ActivitiesService.h"

#include <string>
#include <vector>

namespace torvane {

// What the player is told about the change of seasons when he comes home.
class SeasonNews {
public:
    // The popups that are due now, in their order. The coming season is announced once in each season's last week.
    std::vector<std::string> TakeDuePopups();
    // Whole days until the season ends, by the calendar.
    int32_t DaysLeft() const;
    // What makes the next season special; empty where nothing has been written about it or its month.
    std::string NextDescription() const;

private:
    bool TakeAnnouncement();

    const ActivitiesService& m_seasons = System<ActivitiesService>();
};

} // namespace torvane
