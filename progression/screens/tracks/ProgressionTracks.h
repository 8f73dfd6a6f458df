#pragma once
#include "progression/rules/ProgressionRequests.h"
#include "progression/screens/tracks/MilestoneTrack.h"

namespace torvane {

// Opens the track that the player wants to see.
class ProgressionTracks : public Component {
public:
    void OnStarted() override;

    Ref<MilestoneTrack> levels;
    Ref<MilestoneTrack> leagues;
    MEMBERS(levels, leagues)

private:
    void HearWish(const OnTrackWanted& wish);
};

} // namespace torvane
