#pragma once
#include "engine/scene/Routine.h"

#include <array>
#include <string_view>
#include <vector>

namespace torvane {

// Resumes routines and tasks when what they wait for is over, in the order in which they began to wait.
class Scheduler {
public:
    ~Scheduler();

    // Runs the routine's first stretch at once. On an inactive object it doesn't start.
    RoutineHandle Start(Component& owner, Routine routine, std::string_view name, std::shared_ptr<void> closure);
    // A routine that stops itself goes on to its next wait.
    void Stop(const RoutineHandle& routine);
    void StopAll(const Component& owner);
    void StopAll(const Component& owner, std::string_view name);

    // Owns the suspended frame of a task until the wait is over.
    void Suspend(std::coroutine_handle<> frame, Wait wait);

    // True while the world ends: what waits is dropped then, and nothing is resumed any more.
    bool IsClosing() const { return m_isClosing; }

private:
    friend class World;

    struct Waiting {
        Wait wait;
        // Either a routine, or the frame of a task.
        std::shared_ptr<RoutineRun> run;
        std::coroutine_handle<> frame;
        int64_t since = 0;
    };

    void BeginFrame() { ++m_frame; }
    void Run(Wait::Moment moment);
    void Resume(const std::shared_ptr<RoutineRun>& run);
    void Stop(RoutineRun& run);
    template <class Condition>
    void StopWhere(Condition&& matches);
    void Enqueue(Waiting waiting);
    void Close();

    std::array<std::vector<Waiting>, 3> m_waiting;
    // The lists that a Run has taken to go through; kept for their memory.
    std::array<std::vector<Waiting>, 3> m_due;
    std::vector<std::shared_ptr<RoutineRun>> m_runs;
    int64_t m_frame = 0;
    bool m_isClosing = false;
};

} // namespace torvane
