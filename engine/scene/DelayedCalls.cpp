#include "engine/scene/DelayedCalls.h"

#include "engine/scene/Failure.h"
#include "engine/scene/World.h"

namespace torvane {

void DelayedCalls::Add(Component& owner, std::string_view name, double seconds, std::optional<double> interval,
                       std::function<void()> call) {
    const double time = World::Current().clock.Time() + seconds;
    m_calls.push_back(std::make_shared<Call>(owner, std::string(name), time, interval, std::move(call)));
}

bool DelayedCalls::IsPending(const Component& owner, std::string_view name) const {
    return std::ranges::any_of(
        m_calls, [&](const auto& call) { return !call->isCancelled && call->owner == &owner && call->name == name; });
}

void DelayedCalls::Cancel(const Component& owner, std::string_view name) {
    for (const auto& call : m_calls) {
        if (call->owner == &owner && call->name == name) call->isCancelled = true;
    }
}

void DelayedCalls::CancelAll(const Component& owner) {
    for (const auto& call : m_calls) {
        if (call->owner == &owner) call->isCancelled = true;
    }
}

void DelayedCalls::Run(double now) {
    constexpr double kRounding = 1e-6;
    // What a call adds is not due before the next frame.
    const size_t count = m_calls.size();
    for (size_t i = 0; i < count; ++i) {
        const std::shared_ptr<Call> call = m_calls[i];
        while (!call->isCancelled && call->owner && call->time <= now + kRounding) {
            if (call->interval && *call->interval > 0) {
                call->time += *call->interval;
            } else {
                call->isCancelled = true;
            }
            Guarded(call->name, call->function);
        }
    }
    std::erase_if(m_calls, [](const auto& call) { return call->isCancelled || !call->owner; });
}

} // namespace torvane
