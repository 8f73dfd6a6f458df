/*
 * Moves the active emitters and then the active trails by the frame's time, once the late hooks
 * have placed their objects.
 */
#include "engine/scene/effects/EffectsMotion.h"

#include "engine/scene/effects/ParticleEmitter.h"
#include "engine/scene/effects/Trail.h"

namespace torvane {

void EffectsMotion::EndFrame() {
    const float seconds = World::Current().clock.FrameTime();
    for (ParticleEmitter* emitter : ActiveList<ParticleEmitter>::Current()) emitter->Simulate(seconds);
    for (Trail* trail : ActiveList<Trail>::Current()) trail->Simulate(seconds);
}

} // namespace torvane
