/*
 * Starts or steps the phase at the front of the queue and goes on to the next within the same call
 * as soon as one has finished.
 */
#include "race/flow/RaceStateController.h"

namespace torvane {

template <class Step>
void RaceStateController::Walk(Step&& step) {
    while (!m_states.empty()) {
        State& state = *m_states.front();
        if (!state.IsFinished()) {
            if (state.IsStarted()) {
                step(state);
            } else {
                state.Start();
            }
        }
        if (!state.IsFinished()) return;
        // This destroys the phase, so the reference above is dead from here on and the loop takes
        // the new front.
        m_states.pop_front();
    }
}

void RaceStateController::Update(float delta) {
    Walk([delta](State& state) { state.Update(delta); });
}

void RaceStateController::LateUpdate(float delta) {
    Walk([delta](State& state) { state.LateUpdate(delta); });
}

} // namespace torvane
