#pragma once
#include "core/events/EventService.h"
#include "engine/ui/Slider.h"
#include "race/hud/qualifying/QualifTireSelect.h"
#include "race/model/RaceFlowEvents.h"

namespace torvane {

// For staff: what the player's cars drive their practice runs with, and the times of all runs so far. Wings and
// suspension are only kept: the simulation doesn't know them. The third slider goes through the compounds.
class PracticeSetup : public Component {
public:
    void OnCreated() override;
    void OnFrame() override;

    // By the layout's buttons.
    void RunSimulation();
    void BackToHQ();

    Ref<SceneObject> settings;
    std::vector<Ref<QualifTireSelect>> drivers;
    std::vector<Ref<SceneObject>> setups;
    std::vector<Ref<Slider>> tireSetups;
    // By driver, a line for each run.
    std::vector<Ref<Label>> results;
    MEMBERS(settings, drivers, setups, tireSetups, results)
    OPERATIONS(RunSimulation, BackToHQ)

private:
    void HearBegin(const OnFreePracticeStateBegin&);
    void HearFinished(const OnFreePracticeFinished& event);

    int m_carsOnTrack = 0;
};

} // namespace torvane
