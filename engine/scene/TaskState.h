#pragma once
#include "engine/scene/Wait.h"

#include <coroutine>
#include <exception>
#include <memory>
#include <optional>
#include <vector>

namespace torvane {

// What a task, those who wait for it and whoever answers it share.
class TaskStateBase {
public:
    ~TaskStateBase();

    bool IsDone() const { return m_isDone; }
    void Fail(std::exception_ptr error) { m_error = std::move(error); }
    void MarkDone() { m_isDone = true; }
    // The frame goes on once this is done, and belongs to this state until then.
    void AddWaiter(std::coroutine_handle<> frame) { m_waiters.push_back(frame); }
    void ResumeWaiters();
    // Ends the task; those who wait go on in a later frame.
    void FinishLater();
    // Nobody is left who could finish this. Does nothing once it is done.
    void Abandon();
    void KeepAlive(std::shared_ptr<void> closure) { m_closure = std::move(closure); }

protected:
    void RethrowFailure();

private:
    std::vector<std::coroutine_handle<>> m_waiters;
    std::shared_ptr<void> m_closure;
    std::exception_ptr m_error;
    bool m_isDone = false;
    bool m_isFailureSeen = false;
};

template <class T>
class TaskState : public TaskStateBase {
public:
    void Set(T value) { m_value.emplace(std::move(value)); }
    const T& Result() {
        RethrowFailure();
        return *m_value;
    }

private:
    std::optional<T> m_value;
};

template <>
class TaskState<void> : public TaskStateBase {
public:
    void Set() {}
    void Result() { RethrowFailure(); }
};

// A task's wait for the scheduler.
struct TaskPause {
    Wait wait;
    bool await_ready() const { return wait.mayBeOver && wait.isOver(); }
    void await_suspend(std::coroutine_handle<> frame);
    void await_resume() const {}
};

} // namespace torvane
