#pragma once
#include "engine/scene/Picture.h"
#include "engine/scene/effects/Gradient.h"
#include "engine/scene/view/ActiveList.h"

namespace torvane {

// A ribbon that its object draws behind itself and that fades from the far end.
class Trail : public Listed<Trail> {
public:
    std::shared_ptr<const Picture> picture;
    bool glows = false;
    bool emits = true;
    // Seconds until a point of it is gone.
    float duration = 1;
    float width = 0.5f;
    // Lies flat on the ground instead of facing the camera.
    bool isFlat = true;
    // From the object to the far end.
    Gradient gradient;
    MEMBERS(picture, glows, emits, duration, width, isFlat, gradient)

    struct Point {
        Vector3 position;
        float age;
        // Whether the ribbon goes on from the point before.
        bool isConnected;
    };
    void Simulate(float seconds);
    const std::vector<Point>& Points() const { return m_points; }

private:
    std::vector<Point> m_points;
    bool m_wasEmitting = false;
};

} // namespace torvane
