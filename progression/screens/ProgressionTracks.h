#pragma once
#include "engine/scene/SceneObject.h"
#include "progression/rules/MilestoneClaims.h"
#include "ui/common/HomeEvents.h"

namespace torvane {

// Opens the track that the player wants to see, and takes the divisions that he reaches.
class ProgressionTracks : public Component {
public:
    void OnStarted() override;

    Ref<SceneObject> levels;
    Ref<SceneObject> leagues;
    MEMBERS(levels, leagues)

private:
    void HearWish(const OnTrackWanted& wish);
    void HearGain(const OnGaugeFilled& gain);

    MilestoneClaims& m_claims = System<MilestoneClaims>();
};

} // namespace torvane
