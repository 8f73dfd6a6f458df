/*
 * Runs coroutines in stretches between their waits. Start runs a routine to its first wait, Resume
 * queues it under that wait's moment, and Run goes through one moment's queue and resumes what is
 * over. Tasks share these queues as bare frames, which the scheduler has to resume or destroy. A
 * routine's coroutine belongs to its RoutineRun instead, so a stopped one may leave an entry
 * behind, which Run skips.
 */
#include "engine/scene/Scheduler.h"

#include "engine/base/Log.h"
#include "engine/scene/Component.h"
#include "engine/scene/Failure.h"
#include "engine/scene/SceneObject.h"

namespace torvane {

Scheduler::~Scheduler() { Close(); }

RoutineHandle Scheduler::Start(Component& owner, Routine routine, std::string_view name,
                               std::shared_ptr<void> closure) {
    if (m_isClosing || !owner.Exists() || !owner.Object().IsActive()) {
        Log::Warning("A routine can't start on the inactive object " + owner.Object().Name());
        return {};
    }
    const auto run = std::make_shared<RoutineRun>();
    run->owner = owner;
    run->name = name;
    run->closure = std::move(closure);
    run->routine = std::move(routine);
    run->current = run->routine.m_frame;
    run->routine.m_frame.promise().run = run.get();
    // Listed before its first stretch, so that a StopAll called from within the routine finds it.
    m_runs.push_back(run);
    Resume(run);
    return RoutineHandle(run);
}

void Scheduler::Resume(const std::shared_ptr<RoutineRun>& run) {
    // The routine may destroy its own owner, whose memory has to last until this stretch is over.
    const Keep keep(*run->owner);
    run->isResuming = true;
    run->current.resume();
    run->isResuming = false;

    const bool hasEnded = !run->current;
    if (hasEnded) {
        if (const std::exception_ptr error = run->routine.m_frame.promise().error) LogFailure(run->name, error);
    }
    // A routine that stopped itself is marked done but still has its coroutine, which can't be
    // destroyed while it runs. With isResuming false again, this second Stop ends it.
    if (hasEnded || run->isDone) {
        Stop(*run);
    } else {
        Enqueue({std::exchange(run->wait, {}), run, nullptr, m_frame});
    }
}

void Scheduler::Stop(RoutineRun& run) {
    run.isDone = true;
    if (!run.isResuming) run.routine = Routine();
}

template <class Condition>
void Scheduler::StopWhere(Condition&& matches) {
    // Ending a coroutine runs destructors, which may start or stop others: the list may grow meanwhile.
    for (size_t i = 0; i < m_runs.size(); ++i) {
        // The copy keeps the run alive and within reach when m_runs grows and moves its elements.
        const std::shared_ptr<RoutineRun> run = m_runs[i];
        if (!run->isDone && matches(*run)) Stop(*run);
    }
}

void Scheduler::Stop(const RoutineHandle& routine) {
    if (const auto run = routine.m_run.lock(); run && !run->isDone) Stop(*run);
}

void Scheduler::StopAll(const Component& owner) {
    StopWhere([&](const RoutineRun& run) { return run.owner == &owner; });
}

void Scheduler::StopAll(const Component& owner, std::string_view name) {
    StopWhere([&](const RoutineRun& run) { return run.owner == &owner && run.name == name; });
}

void Scheduler::Suspend(std::coroutine_handle<> frame, Wait wait) {
    // Close goes through each list once, so a frame queued after that would never be destroyed.
    if (m_isClosing) {
        frame.destroy();
        return;
    }
    Enqueue({std::move(wait), nullptr, frame, m_frame});
}

void Scheduler::Enqueue(Waiting waiting) {
    m_waiting[static_cast<size_t>(waiting.wait.moment)].push_back(std::move(waiting));
}

void Scheduler::Run(Wait::Moment moment) {
    const auto index = static_cast<size_t>(moment);
    std::vector<Waiting>& due = m_due[index];
    // The swap leaves the waiting list empty, so whatever is queued during this pass is looked at
    // only in the next Run of the same moment.
    std::swap(due, m_waiting[index]);
    if (moment == Wait::Moment::Frame) {
        std::erase_if(m_runs, [](const auto& run) { return run->isDone; });
    }
    for (Waiting& waiting : due) {
        if (waiting.run && waiting.run->isDone) continue;
        // What began to wait earlier in this frame waits for the next one.
        const bool isNew = moment == Wait::Moment::Frame && waiting.since == m_frame;
        bool isOver = false;
        try {
            isOver = !isNew && (!waiting.wait.isOver || waiting.wait.isOver());
        } catch (...) {
            // Whoever waits for it can't go on.
            LogFailure(waiting.run ? waiting.run->name : "A task", std::current_exception());
            waiting.run ? Stop(*waiting.run) : std::exchange(waiting.frame, nullptr).destroy();
            continue;
        }
        // It keeps its since: an entry from frame 7 is passed over while m_frame is 7, and from 8
        // on its condition alone decides.
        if (!isOver) {
            Enqueue(std::move(waiting));
        } else if (waiting.run) {
            Resume(waiting.run);
        } else {
            // The entry gives up the handle first, as the resumed task may end or be queued anew
            // under another entry.
            std::exchange(waiting.frame, nullptr).resume();
        }
    }
    due.clear();
}

void Scheduler::Close() {
    // Set first, so that destructors called below can't add work: Start refuses it and Suspend
    // destroys the frame.
    m_isClosing = true;
    StopWhere([](const RoutineRun&) { return true; });
    for (std::vector<Waiting>& list : m_waiting) {
        for (const Waiting& waiting : std::exchange(list, {})) {
            // Only tasks have a frame here; the entries of routines hold just their run.
            if (waiting.frame) waiting.frame.destroy();
        }
    }
}

} // namespace torvane
