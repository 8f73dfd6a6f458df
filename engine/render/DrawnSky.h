#pragma once
#include "engine/render/Owned.h"
#include "engine/render/SkyLight.h"

#include <filament/IndirectLight.h>
#include <filament/Skybox.h>
#include <filament/Texture.h>

namespace torvane {

// The surroundings as the renderer has them: a picture behind everything, and the light that it throws.
class DrawnSky {
public:
    explicit DrawnSky(filament::Engine& engine) : m_engine(engine) {}

    // Works them out again when something about the sky or the sun has changed.
    void Follow(const Sky* sky, Vector3 toSun);

    filament::Skybox* Background() const { return m_background.get(); }
    filament::IndirectLight* Light() const { return m_light.get(); }

private:
    // What decides how it looks.
    struct Look {
        Sky::Kind kind = Sky::Kind::Open;
        float clouds = -1;
        float brightness = 1;
        Color tint;
        Vector3 toSun;
        bool operator==(const Look&) const = default;
    };

    void Make(const SkyLight& light);

    filament::Engine& m_engine;
    Look m_look;
    Owned<filament::Texture> m_picture;
    Owned<filament::Texture> m_reflections;
    Owned<filament::Skybox> m_background;
    Owned<filament::IndirectLight> m_light;
};

} // namespace torvane
