#pragma once
#include "core/events/EventService.h"
#include "devtools/bench/PhysicsBench.h"
#include "devtools/bench/show/RaceShow.h"
#include "engine/scene/Template.h"

namespace torvane {

// The physics bench on screen, with each car's values beside it. It begins anew when all cars have arrived. On the
// keypad, for the car that the camera follows: 0 boosts, 1 empties its tank, 2 breaks it; + looks at the next car,
// 3 shows the race fast, and * begins anew.
class DebugPhysics : public RaceShow {
public:
    void OnStarted() override;
    void OnFrame() override;
    void Reset();
    OPERATIONS(Reset)

    // Each car's values, and its number over the car itself.
    Ref<SceneObject> values;
    std::shared_ptr<const Template> valuesTemplate;
    Ref<SceneObject> marks;
    std::shared_ptr<const Template> markTemplate;
    DERIVED_MEMBERS(RaceShow, values, valuesTemplate, marks, markTemplate)

private:
    int CircuitId() const override { return m_settings.circuitId; }
    void Begin() override;
    float Step() override;
    void HearBroken(const OnCarBroken& event);

    RaceModel& m_model = System<RaceModel>();
    PhysicsBench m_bench;
    PhysicsBench::Settings m_settings;
};

} // namespace torvane
