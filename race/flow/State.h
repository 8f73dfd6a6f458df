#pragma once
#include "engine/scene/Ref.h"
#include "race/sim/RacingState.h"

namespace torvane {

// A phase of the race scene, which the race model tells everybody. It ends by completing itself, and may do so while it
// starts.
class State : public Tracked {
public:
    explicit State(RacingState kind) : m_kind(kind) {}

    void Start();
    void Complete();
    // One step of the simulation, and the end of a frame.
    virtual void Update(float /*delta*/) {}
    virtual void LateUpdate(float /*delta*/) {}

    bool IsStarted() const { return m_isStarted; }
    bool IsFinished() const { return m_isFinished; }

protected:
    virtual void OnStateStarted() {}
    virtual void OnStateCompleted() {}

private:
    RacingState m_kind;
    bool m_isStarted = false;
    bool m_isFinished = false;
};

} // namespace torvane
