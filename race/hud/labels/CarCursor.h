#pragma once
#include "engine/ui/Rectangle.h"

namespace torvane {

// Hangs over the followed car. For staff, who switch it on.
class CarCursor : public Component {
public:
    void OnLateFrame() override;

    void Enable(bool value) { m_isEnabled = value; }
    bool IsOn() const { return m_isEnabled; }

    Ref<Rectangle> cursor;
    // Above the car, in units.
    float yOffset = 100;
    MEMBERS(cursor, yOffset)

private:
    bool m_isEnabled = false;
};

} // namespace torvane
