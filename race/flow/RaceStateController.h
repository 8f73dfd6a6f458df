#pragma once
#include "race/flow/State.h"

#include <deque>
#include <memory>

namespace torvane {

// Leads the race scene through its phases, one after the other. Each goes when it has ended, with all that it has
// listened to.
class RaceStateController {
public:
    explicit RaceStateController(std::deque<std::unique_ptr<State>> states) : m_states(std::move(states)) {}

    // A phase that has just been started is moved on from the next call on.
    void Update(float delta);
    void LateUpdate(float delta);

private:
    template <class Step>
    void Walk(Step&& step);

    // The running one and those to come.
    std::deque<std::unique_ptr<State>> m_states;
};

} // namespace torvane
