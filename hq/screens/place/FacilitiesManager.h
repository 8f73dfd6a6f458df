#pragma once
#include "engine/ui/SceneTouches.h"
#include "hq/rules/CreationService.h"
#include "hq/screens/place/BuildingModel.h"
#include "hq/screens/place/NewBuildingShow.h"
#include "player/PlayerEvents.h"

#include <deque>

namespace torvane {

// Shows the player's buildings as they are, lets a new one rise in a show of its own, and hears the taps on them.
class FacilitiesManager : public Component {
public:
    void OnCreated() override;
    void OnStarted() override;
    void OnEnabled() override;
    void OnDisabled() override;
    void OnFrame() override;

    Ref<NewBuildingShow> show;
    MEMBERS(show)

private:
    // For beginners who have never been there.
    void HintAtRacingCrew() const;
    void HearFinished(const OnBuildingFinished& news);
    void Tap(const SceneTouch& touch);
    // None for what isn't one of the five.
    BuildingModel* FindBuilding(BuildingType type) const;
    // Also by the sign that hangs above it.
    const BuildingModel* BuildingAt(const SceneTouch& touch) const;
    BuildingModel::Stage StageOf(BuildingType building) const;
    bool IsAwaitingShow(BuildingType building) const;
    void Refresh();
    void RefreshPromise();
    Routine PlayShows();
    void PlayNextShow();

    CreationService& m_creation = System<CreationService>();
    std::vector<Ref<BuildingModel>> m_buildings;
    // They stand already, but the player is still to see them rise.
    std::deque<BuildingType> m_finished;
    bool m_isStale = true;
};

} // namespace torvane
