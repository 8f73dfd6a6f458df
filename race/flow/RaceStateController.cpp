#include "race/flow/RaceStateController.h"

namespace torvane {

template <class Step>
void RaceStateController::Walk(Step&& step) {
    while (m_current < m_states.size()) {
        State& state = *m_states[m_current];
        if (!state.IsFinished()) {
            if (state.IsStarted()) {
                step(state);
            } else {
                state.Start();
            }
        }
        if (!state.IsFinished()) return;
        ++m_current;
    }
}

void RaceStateController::Update(float delta) {
    Walk([delta](State& state) { state.Update(delta); });
}

void RaceStateController::LateUpdate(float delta) {
    Walk([delta](State& state) { state.LateUpdate(delta); });
}

} // namespace torvane
