#include "engine/scene/TaskState.h"

#include "engine/scene/Failure.h"
#include "engine/scene/World.h"

#include <stdexcept>

namespace torvane {

TaskStateBase::~TaskStateBase() {
    // Whoever would have heard of it in the next frame may have gone with the game.
    if (m_error && !m_isFailureSeen && World::IsRunning()) LogFailure("A task", m_error);
}

void TaskStateBase::RethrowFailure() {
    if (!m_error) return;
    m_isFailureSeen = true;
    std::rethrow_exception(m_error);
}

void TaskStateBase::ResumeWaiters() {
    for (const std::coroutine_handle<> frame : std::exchange(m_waiters, {})) frame.resume();
}

void TaskStateBase::FinishLater() {
    if (m_isDone) throw std::logic_error("An answer was set twice");
    m_isDone = true;
    for (const std::coroutine_handle<> frame : std::exchange(m_waiters, {})) {
        World::Current().scheduler.Suspend(frame, NextFrame());
    }
}

void TaskStateBase::Abandon() {
    if (m_isDone) return;
    if (World::IsRunning()) {
        // Whoever asks later hears it too; where nobody does, it's no news.
        m_isFailureSeen = m_waiters.empty();
        Fail(std::make_exception_ptr(std::runtime_error("Nobody is left to answer")));
        FinishLater();
        return;
    }
    m_isDone = true;
    for (const std::coroutine_handle<> frame : std::exchange(m_waiters, {})) frame.destroy();
}

void TaskPause::await_suspend(std::coroutine_handle<> frame) {
    World::Current().scheduler.Suspend(frame, std::move(wait));
}

} // namespace torvane
