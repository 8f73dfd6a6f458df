#pragma once
#include "core/events/EventService.h"
#include "engine/ui/Slider.h"
#include "race/hud/qualifying/Holdable.h"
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
    // Of all cars, these too.
    std::vector<Ref<Slider>> sliders;
    // Shows what the last run was driven with, while it is held.
    Ref<SceneObject> lastRun;
    // By driver, a line for each run.
    std::vector<Ref<Label>> results;
    MEMBERS(settings, drivers, setups, tireSetups, sliders, lastRun, results)
    OPERATIONS(RunSimulation, BackToHQ)

private:
    void HearBegin(const OnFreePracticeStateBegin&);
    void HearFinished(const OnFreePracticeFinished& event);
    void HearStep(const OnStepChanged& event);
    std::vector<float> ReadSliders() const;
    void ShowOnSliders(const std::vector<float>& values);

    // As the sliders stood.
    std::vector<float> m_lastRun;
    std::vector<float> m_now;
    bool m_isLookingBack = false;
    int m_carsOnTrack = 0;
};

} // namespace torvane
