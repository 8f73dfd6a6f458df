#pragma once
#include "race/flow/State.h"

#include <memory>
#include <vector>

namespace torvane {

// Leads the race scene through its phases, one after the other.
class RaceStateController {
public:
    explicit RaceStateController(std::vector<std::unique_ptr<State>> states) : m_states(std::move(states)) {}

    // A phase that has just been started is moved on from the next call on.
    void Update(float delta);
    void LateUpdate(float delta);

private:
    template <class Step>
    void Walk(Step&& step);

    std::vector<std::unique_ptr<State>> m_states;
    size_t m_current = 0;
};

} // namespace torvane
