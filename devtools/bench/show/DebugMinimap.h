#pragma once
#include "engine/ui/Label.h"
#include "engine/ui/LineRendererHUD.h"
#include "race/sim/RacingTrackService.h"

#include <optional>

namespace torvane {

// Draws a circuit's line from its data alone.
class DebugMinimap : public Component {
public:
    void OnStarted() override;

    void Init(int circuit);
    void CreateTrack();
    void EraseTrack() { minimap->points = {{}}; }
    OPERATIONS(CreateTrack, EraseTrack)

    Ref<LineRendererHUD> minimap;
    Ref<Label> title;
    int circuitID = 17;
    // Points of the circuit from one point of the line to the next.
    int step = 1;
    // From metres to the line's grid.
    float scale = 1;
    MEMBERS(minimap, title, circuitID, step, scale)

private:
    std::optional<RacingTrackService> m_racingTrackService;
};

} // namespace torvane
