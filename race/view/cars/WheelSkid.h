#pragma once
#include "engine/scene/effects/SkidMarks.h"

namespace torvane {

// Lets a car's tyres leave their marks on the road.
class WheelSkid : public Component {
public:
    void OnCreated() override;

    // From here on to both sides, as hard as the car brakes.
    void AddSkidMark(float intensity);
    // The next marks begin anew.
    void Lift() { m_lastSkid = {-1, -1}; }

private:
    Ref<SkidMarks> m_marks;
    // The newest mark of the right and of the left tyres.
    std::array<int, 2> m_lastSkid = {-1, -1};
};

} // namespace torvane
