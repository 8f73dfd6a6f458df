#pragma once
#include "backend/client/records/WheelSpin.h"
#include "engine/base/Color.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/view/ModelView.h"

namespace torvane {

class WheelRewardView;

// One of the six plates of the wheel, in the colour of its prize. It shines while the car's tail points at it.
class WheelSlot : public Component {
public:
    // The screen's view of the prize hangs above it; none where there is no screen.
    void Bind(const WheelEntryData& data, WheelRewardView* view);
    void SetInside(bool isInside);

    // The light that it gives while it is chosen.
    Ref<ModelView> selectedState;
    MEMBERS(selectedState)

private:
    void Light(float share) const;

    Ref<WheelRewardView> m_view;
    Color m_color;
    bool m_isInside = false;
};

} // namespace torvane
