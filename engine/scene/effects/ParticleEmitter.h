#pragma once
#include "engine/base/Random.h"
#include "engine/scene/Picture.h"
#include "engine/scene/effects/Gradient.h"
#include "engine/scene/view/ActiveList.h"

namespace torvane {

// Smoke, spray, sparks: small pictures that leave the object along its z axis. Whether it plays is known everywhere;
// the particles themselves exist only where they're drawn.
class ParticleEmitter : public Listed<ParticleEmitter> {
public:
    std::shared_ptr<const Picture> picture;
    // Adds its light to what is behind it.
    bool glows = false;
    // Thins out towards the camera, which would otherwise see nothing else from within.
    bool clearsView = false;
    // The particles go with the object, like a flame.
    bool isCarried = false;
    // Seconds of its way that a particle is long, so that a fast one is a streak.
    float streak = 0;
    bool playsFromStart = true;
    bool loops = true;
    // Seconds for which it emits, unless it loops.
    float duration = 1;
    // Particles a second, and at once when it begins.
    float rate = 20;
    int burst = 0;
    int maxParticles = 200;

    // The least and the most of each; seconds, metres a second, metres.
    Vector2 lifetime{1, 1};
    Vector2 speed{1, 2};
    Vector2 startSize{0.5f, 0.5f};
    // How many times its first size it has at the end.
    float growth = 1;
    // Degrees to each side of the z axis.
    float spread = 15;
    // To each side of the object.
    Vector3 area;
    // What pulls it down, and how much of its speed the air takes in a second.
    float gravity = 0;
    float drag = 0;
    Color startColor;
    Gradient colorOverLifetime;
    MEMBERS(picture, glows, clearsView, isCarried, streak, playsFromStart, loops, duration, rate, burst, maxParticles,
            lifetime, speed, startSize, growth, spread, area, gravity, drag, startColor, colorOverLifetime)

    void OnEnabled() override;
    void Play();
    // What has been emitted stays until its end.
    void Stop();
    OPERATIONS(Play, Stop)
    bool IsPlaying() const;

    struct Particle {
        Vector3 position;
        Vector3 velocity;
        float size;
        float angle;
        float age;
        float lifetime;
    };
    void Simulate(float seconds);
    const std::vector<Particle>& Particles() const { return m_particles; }

private:
    void Emit(int count);
    float Between(Vector2 range) { return m_random.Range(range.x, range.y); }

    // In game time; the end is known from the start unless it loops.
    double m_start = 0;
    double m_end = -1;
    std::vector<Particle> m_particles;
    float m_due = 0;
    bool m_burstIsDue = false;
    Vector3 m_lastPosition;
    // Its own, so that what is drawn changes nothing of the game.
    Random m_random;
};

} // namespace torvane
