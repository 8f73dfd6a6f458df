#pragma once
#include "engine/scene/view/Sky.h"

namespace torvane {

// Works out the light that comes from every direction of a scene's surroundings. Plain arithmetic, so that the picture
// behind the scene, its mirror image in the paint and the light in the shadows always fit together.
class SkyLight {
public:
    // The direction to the sun is that from the ground.
    SkyLight(const Sky& sky, Vector3 toSun);

    // How much of the sun comes through the clouds.
    static float SunShare(const Sky& sky);

    // Red, green and blue; about 1 for a clear sky at noon.
    Vector3 At(Vector3 direction) const;
    // The same with the trees and stands that close the horizon around anybody who stands on the ground. Paint needs
    // their dark line to look like paint.
    Vector3 ReflectedFrom(Vector3 direction) const;

private:
    Vector3 Open(Vector3 direction) const;
    Vector3 Studio(Vector3 direction) const;
    Vector3 Floodlights(Vector3 direction) const;

    Sky::Kind m_kind;
    float m_clouds;
    Vector3 m_tint;
    Vector3 m_toSun;
    // From 0 at night to 1 by day.
    float m_day;
    // 1 while the sun stands at the horizon.
    float m_dusk;
};

} // namespace torvane
