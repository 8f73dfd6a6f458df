#pragma once
#include "engine/scene/Ref.h"
#include "engine/scene/TaskState.h"
#include "engine/scene/Wait.h"

namespace torvane {

// An asynchronous function. It runs inside the call up to its first real wait and goes on in later frames, whether or
// not the screen that called it still exists. A task that is a member of a component keeps that component's memory, and
// asks Exists() after a wait before it touches the screen:
//
//     Task<> Claim() {
//         const Reward reward = co_await m_backend.Claim(m_id);
//         if (!Exists()) co_return;
//         ...
//     }
//
// Tasks and routines await tasks; to wait for several, start them all and await one after the other. A failure passes
// to whoever awaits the task; when nobody does, it is logged. A lambda with captures runs through RunTask.
template <class T = void>
class [[nodiscard]] Task {
public:
    struct promise_type;

    explicit Task(std::shared_ptr<TaskState<T>> state) : m_state(std::move(state)) {}

    bool IsDone() const { return m_state->IsDone(); }
    // Its result, or its failure thrown; only once it is done.
    decltype(auto) Result() const { return m_state->Result(); }

    const std::shared_ptr<TaskState<T>>& State() const { return m_state; }

private:
    std::shared_ptr<TaskState<T>> m_state;
};

// Says that nobody waits for this task: its failure is logged.
template <class T>
void Forget(const Task<T>&) {}

// The other end of a task that no coroutine computes: whoever gets the answer from outside sets it, once. Those who
// wait go on in a later frame. When the last copy goes without an answer, they fail.
template <class T = void>
class Answer {
public:
    Task<T> GetTask() const { return Task<T>(m_end->state); }
    template <class... Value>
    void Set(Value&&... value) const {
        m_end->state->Set(std::forward<Value>(value)...);
        m_end->state->FinishLater();
    }
    void Fail(std::exception_ptr error) const {
        m_end->state->Fail(std::move(error));
        m_end->state->FinishLater();
    }

private:
    struct End {
        std::shared_ptr<TaskState<T>> state = std::make_shared<TaskState<T>>();
        ~End() { state->Abandon(); }
    };
    std::shared_ptr<End> m_end = std::make_shared<End>();
};

// Runs a lambda as a task and keeps its captures until the task has ended.
template <class F>
auto RunTask(F function) {
    auto closure = std::make_shared<F>(std::move(function));
    auto running = (*closure)();
    running.State()->KeepAlive(std::move(closure));
    return running;
}

template <class T>
class TaskPromise {
public:
    TaskPromise() = default;
    // A member function's promise is made from its object.
    template <std::derived_from<Tracked> Owner, class... Arguments>
    explicit TaskPromise(const Owner& owner, const Arguments&...) : m_owner(owner) {}
    ~TaskPromise() { m_state->Abandon(); }

    Task<T> get_return_object() { return Task<T>(m_state); }
    std::suspend_never initial_suspend() noexcept { return {}; }
    void unhandled_exception() { m_state->Fail(std::current_exception()); }

    // The frame goes before those who wait go on, so that nothing of the task outlives its end.
    struct Final {
        bool await_ready() const noexcept { return false; }
        template <class Promise>
        void await_suspend(std::coroutine_handle<Promise> frame) const noexcept {
            const std::shared_ptr<TaskState<T>> state = frame.promise().m_state;
            state->MarkDone();
            frame.destroy();
            state->ResumeWaiters();
        }
        void await_resume() const noexcept {}
    };
    Final final_suspend() noexcept { return {}; }

    TaskPause await_transform(Wait wait) { return {std::move(wait)}; }
    template <class U>
    auto await_transform(Task<U> other) {
        struct Outcome {
            Task<U> other;
            bool await_ready() const { return other.IsDone(); }
            void await_suspend(std::coroutine_handle<> frame) const { other.State()->AddWaiter(frame); }
            U await_resume() const { return other.Result(); }
        };
        return Outcome{std::move(other)};
    }
    template <Finishing Operation>
    TaskPause await_transform(Operation operation) {
        return {Until([operation = std::move(operation)] { return operation.IsDone(); })};
    }

protected:
    std::shared_ptr<TaskState<T>> m_state = std::make_shared<TaskState<T>>();

private:
    Keep m_owner;
};

template <class T>
struct Task<T>::promise_type : TaskPromise<T> {
    using TaskPromise<T>::TaskPromise;
    void return_value(T value) { this->m_state->Set(std::move(value)); }
};

template <>
struct Task<void>::promise_type : TaskPromise<void> {
    using TaskPromise<void>::TaskPromise;
    void return_void() {}
};

} // namespace torvane
