/*
 * Marks a phase as started or finished before calling its hook, so that the hook already sees the
 * new state.
 */
#include "race/flow/State.h"

#include "engine/base/EnumNames.h"
#include "engine/base/Log.h"
#include "race/model/RaceModel.h"

namespace torvane {

void State::Start() {
    Log::Information("State " + std::string(EnumName(m_kind)) + " Start");
    System<RaceModel>().phase = m_kind;
    m_isStarted = true;
    OnStateStarted();
}

void State::Complete() {
    // A second call ends here, so OnStateCompleted runs once at most.
    if (m_isFinished) return;
    Log::Information("State " + std::string(EnumName(m_kind)) + " completed");
    m_isFinished = true;
    OnStateCompleted();
}

} // namespace torvane
