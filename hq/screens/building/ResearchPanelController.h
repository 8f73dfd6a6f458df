#pragma once
#include "hq/rules/Research.h"
#include "hq/screens/building/GenericPanelController.h"
#include "hq/screens/building/RecyclingPanelController.h"

namespace torvane {

// The research building: its laboratory, what the team there looks for, and the recycler.
class ResearchPanelController : public GenericPanelController {
public:
    void GenerateInformation() override;

    void LaunchResearch();
    void Collect();
    void OpenFastTrackPopup();

    void OnCreated() override;

    Ref<RecyclingPanelController> recycling;
    std::vector<Ref<JobTile>> tiles;
    Ref<JobFoot> foot;
    // The laboratory: a part that takes shape, and the light around one that has been found.
    Ref<SceneObject> work;
    Ref<SceneObject> found;
    Ref<Image> shape;
    Ref<Image> part;
    Ref<Label> kind;
    Ref<Label> number;
    Ref<TimerRefresher> time;
    DERIVED_MEMBERS(GenericPanelController, recycling, tiles, foot, work, found, shape, part, kind, number, time)
    DERIVED_OPERATIONS(GenericPanelController, LaunchResearch, Collect, OpenFastTrackPopup)

private:
    void ShowPlan(const Research::Plan& plan);
    void ShowJob(const TimedEvent& job, LaboratoryJobs::State state);

    Research& m_research = System<Research>();
};

} // namespace torvane
