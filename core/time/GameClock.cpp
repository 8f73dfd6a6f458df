#include "core/time/GameClock.h"

#include "engine/scene/World.h"

namespace torvane {

void GameClock::Start() {
    const Clock& clock = World::Current().clock;
    m_initialTime = clock.UtcNow();
    m_startedAt = clock.UnscaledTime();
}

DateTime GameClock::GetTime() const {
    return m_initialTime + FromSeconds(World::Current().clock.UnscaledTime() - m_startedAt);
}

} // namespace torvane
