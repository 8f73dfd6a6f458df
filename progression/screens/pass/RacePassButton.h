#pragma once
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "player/PlayerEvents.h"
#include "player/progress/RacePass.h"

namespace torvane {

// The way to the race pass: the season, how far it is to the next step and what that brings. It comes with the end of
// the main tutorial, and lights while something can be collected.
class RacePassButton : public Component {
public:
    void OnCreated() override;
    void OnLateFrame() override;

    Ref<Label> seasonName;
    Ref<Image> pointsGauge;
    Ref<Image> nextReward;
    // What the steps lead to in the end.
    std::shared_ptr<const Picture> bankSprite;
    Ref<Image> neckBadge;
    Ref<SceneObject> collect;
    MEMBERS(seasonName, pointsGauge, nextReward, bankSprite, neckBadge, collect)

private:
    void HearChange(const OnRacePassChanged&) { m_isStale = true; }
    void CheckIfTutoEnded();
    void UpdateButtonLayout();
    std::shared_ptr<const Picture> PictureOfNextReward() const;

    const RacePass& m_pass = System<RacePass>();
    bool m_isStale = true;
};

} // namespace torvane
