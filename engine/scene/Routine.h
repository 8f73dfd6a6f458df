#pragma once
#include "engine/scene/Ref.h"
#include "engine/scene/Wait.h"

#include <coroutine>
#include <exception>
#include <memory>
#include <string>

namespace torvane {

class Component;
struct RoutineRun;

// A function that pauses and goes on in later frames, for as long as its object is active:
//
//     Routine Blink() {
//         while (true) {
//             co_await Seconds(0.5);
//             m_lamp->SetEnabled(!m_lamp->IsEnabled());
//         }
//     }
//     ...
//     StartRoutine(Blink());
//
// `co_await Other()` runs another routine inside this one.
class [[nodiscard]] Routine {
public:
    struct promise_type;
    using Frame = std::coroutine_handle<promise_type>;

    Routine() = default;
    Routine(Routine&& other) noexcept : m_frame(std::exchange(other.m_frame, nullptr)) {}
    Routine& operator=(Routine&& other) noexcept {
        std::swap(m_frame, other.m_frame);
        return *this;
    }
    ~Routine() {
        if (m_frame) m_frame.destroy();
    }

private:
    friend class Scheduler;
    struct Pause;
    struct Inner;
    struct Final;
    explicit Routine(Frame frame) : m_frame(frame) {}

    Frame m_frame;
};

// One started routine.
struct RoutineRun {
    Ref<Component> owner;
    std::string name;
    // A lambda given to StartRoutine, whose captures its coroutine uses; it has to go after the coroutine.
    std::shared_ptr<void> closure;
    Routine routine;
    // The innermost of the routines that await each other, and what it waits for.
    std::coroutine_handle<> current;
    Wait wait;
    bool isResuming = false;
    bool isDone = false;
};

// Names a started routine, to wait for it or to stop it.
class RoutineHandle {
public:
    RoutineHandle() = default;
    explicit RoutineHandle(const std::shared_ptr<RoutineRun>& run) : m_run(run) {}

    bool IsDone() const {
        const auto run = m_run.lock();
        return !run || run->isDone;
    }

private:
    friend class Scheduler;
    std::weak_ptr<RoutineRun> m_run;
};

struct Routine::Pause {
    RoutineRun& run;
    Wait wait;

    bool await_ready() const { return wait.mayBeOver && wait.isOver(); }
    void await_suspend(std::coroutine_handle<>) { run.wait = std::move(wait); }
    void await_resume() const {}
};

struct Routine::Final {
    bool await_ready() const noexcept { return false; }
    std::coroutine_handle<> await_suspend(Frame finished) const noexcept;
    void await_resume() const noexcept {}
};

struct Routine::promise_type {
    RoutineRun* run = nullptr;
    std::coroutine_handle<> outer;
    std::exception_ptr error;

    Routine get_return_object() { return Routine(Frame::from_promise(*this)); }
    std::suspend_always initial_suspend() noexcept { return {}; }
    Final final_suspend() noexcept { return {}; }
    void return_void() {}
    void unhandled_exception() { error = std::current_exception(); }

    Pause await_transform(Wait wait) { return {*run, std::move(wait)}; }
    Inner await_transform(Routine routine);

    // Anything that can tell when it is done: a tween, a started routine, a scene's load; and what it gives, if it
    // does.
    template <Finishing T>
    auto await_transform(T operation) {
        struct Outcome : Pause {
            T operation;
            decltype(auto) await_resume() {
                if constexpr (requires { operation.Result(); }) return operation.Result();
            }
        };
        return Outcome{{*run, Until([operation] { return operation.IsDone(); })}, operation};
    }
};

struct Routine::Inner {
    Routine routine;
    RoutineRun& run;

    bool await_ready() const { return false; }
    std::coroutine_handle<> await_suspend(Frame outer) {
        routine.m_frame.promise().run = &run;
        routine.m_frame.promise().outer = outer;
        return run.current = routine.m_frame;
    }
    void await_resume() const {
        if (routine.m_frame.promise().error) std::rethrow_exception(routine.m_frame.promise().error);
    }
};

inline Routine::Inner Routine::promise_type::await_transform(Routine routine) { return {std::move(routine), *run}; }

inline std::coroutine_handle<> Routine::Final::await_suspend(Frame finished) const noexcept {
    const promise_type& promise = finished.promise();
    promise.run->current = promise.outer;
    return promise.outer ? promise.outer : std::noop_coroutine();
}

} // namespace torvane
