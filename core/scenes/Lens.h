#pragma once
#include <deque>
#include <functional>
#include <memory>
#include <vector>

namespace torvane {

// A request that somebody keeps open until he is finished with it.
class Lens {
public:
    virtual ~Lens() = default;
    // Runs the queued actions, oldest first. Only the first call counts.
    void Finish() {
        if (std::exchange(m_isFinished, true)) return;
        FlushCallbacks();
    }
    bool IsFinished() const { return m_isFinished; }
    // The action runs when the lens is finished, at once when it is already.
    void OnFinished(std::function<void()> action) { EnqueueCallback(std::move(action)); }
    void EnqueueCallback(std::function<void()> action) {
        Callbacks.push_back(std::move(action));
        if (m_isFinished) FlushCallbacks();
    }
    void FlushCallbacks() {
        while (!Callbacks.empty()) {
            const std::function<void()> action = std::move(Callbacks.front());
            Callbacks.pop_front();
            action();
        }
    }

private:
    std::deque<std::function<void()>> Callbacks;
    bool m_isFinished = false;
};

// The open requests of one kind.
template <class T>
class LensManager {
public:
    std::shared_ptr<T> CreateLens() {
        auto lens = std::make_shared<T>();
        m_lenses.push_back(lens);
        lens->EnqueueCallback([this, made = lens.get()] {
            std::erase_if(m_lenses, [made](const auto& open) { return open.get() == made; });
        });
        return lens;
    }
    const std::vector<std::shared_ptr<T>>& Lenses() const { return m_lenses; }
    bool AnyLensesExist() const { return !m_lenses.empty(); }

private:
    std::vector<std::shared_ptr<T>> m_lenses;
};

} // namespace torvane
