/*
 * Emits particles and moves them until their lifetimes run out. Play opens a span of game time and
 * Stop shortens it; Simulate ages and moves the particles that exist, drops the old ones and,
 * while the span lasts, has Emit add new ones. m_lastPosition keeps where the object stood at the
 * end of the last step, and the next step measures the object's way from there.
 */
#include "engine/scene/effects/ParticleEmitter.h"

#include "engine/scene/ComponentClass.h"

namespace torvane {

COMPONENT(ParticleEmitter)

void ParticleEmitter::OnEnabled() {
    Listed::OnEnabled();
    m_particles.clear();
    m_end = -1;
    if (playsFromStart) Play();
}

void ParticleEmitter::Play() {
    m_start = World::Current().clock.Time();
    m_end = loops ? std::numeric_limits<double>::max() : m_start + duration;
    m_burstIsDue = burst > 0;
    m_due = 0;
    m_lastPosition = Object().WorldPose().position;
}

// The smaller end counts, so stopping an emitter that has already ended doesn't lengthen its time.
void ParticleEmitter::Stop() { m_end = std::min(m_end, World::Current().clock.Time()); }

bool ParticleEmitter::IsPlaying() const { return IsActive() && World::Current().clock.Time() < m_end; }

void ParticleEmitter::Simulate(float seconds) {
    const Vector3 carried = isCarried ? Object().WorldPose().position - m_lastPosition : Vector3();
    for (Particle& particle : m_particles) {
        particle.age += seconds;
        particle.velocity.y -= gravity * seconds;
        // Without the floor of 0, a drag of 4 over 0.3 seconds would give -0.2 and turn the
        // particle round.
        particle.velocity *= std::max(1 - drag * seconds, 0.0f);
        particle.position += particle.velocity * seconds + carried;
    }
    std::erase_if(m_particles, [](const Particle& particle) { return particle.age >= particle.lifetime; });

    if (IsPlaying()) {
        m_due += rate * seconds;
        const int count = static_cast<int>(m_due);
        // The fraction waits for the next step: a rate of 20 over 0.08 seconds gives 1.6, so one
        // particle comes now and 0.6 stays.
        m_due -= static_cast<float>(count);
        Emit(count + (std::exchange(m_burstIsDue, false) ? burst : 0));
    }
    m_lastPosition = Object().WorldPose().position;
}

void ParticleEmitter::Emit(int count) {
    const Pose& pose = Object().WorldPose();
    // What exceeds maxParticles is dropped, not put off.
    count = std::min(count, maxParticles - static_cast<int>(m_particles.size()));
    for (int i = 0; i < count; ++i) {
        // Spread over the way since the last frame, or a fast car would leave puffs behind.
        const float share = isCarried ? 1 : (static_cast<float>(i) + 0.5f) / static_cast<float>(count);
        const Vector3 start = Lerp(m_lastPosition, pose.position, share);
        const Vector3 offset{m_random.Range(-area.x, area.x), m_random.Range(-area.y, area.y),
                             m_random.Range(-area.z, area.z)};
        // Tilts away from the z axis first and then rolls about it, which makes a cone.
        const Quaternion turn = Quaternion::FromEuler({0, 0, m_random.Range(0.0f, 360.0f)}) *
                                Quaternion::FromEuler({m_random.Range(0.0f, spread), 0, 0});
        m_particles.push_back({start + pose.rotation * offset,
                               pose.rotation * (turn * Vector3{0, 0, 1}) * Between(speed), Between(startSize),
                               m_random.Range(0.0f, 360.0f), 0, std::max(Between(lifetime), 0.01f)});
    }
}

} // namespace torvane
