/*
 * Two threads take work from one queue, which the mutex guards together with the sign to end. The
 * destructor waits for work that has begun.
 */
#include "engine/render/Background.h"

namespace torvane {

Background::Background() {
    // One page of cards is soon there, and the game keeps its processor.
    constexpr int kThreads = 2;
    for (int i = 0; i < kThreads; ++i) m_threads.emplace_back([this] { WorkOn(); });
}

Background::~Background() {
    {
        const std::lock_guard lock(m_mutex);
        // Set under the lock, or a thread that has just checked it could fall asleep and miss the
        // wake-up.
        m_isEnding = true;
    }
    m_hasWork.notify_all();
    for (std::thread& thread : m_threads) thread.join();
}

void Background::Add(std::function<void()> work) {
    {
        const std::lock_guard lock(m_mutex);
        m_waiting.push_back(std::move(work));
    }
    m_hasWork.notify_one();
}

void Background::WorkOn() {
    while (true) {
        std::function<void()> work;
        {
            std::unique_lock lock(m_mutex);
            m_hasWork.wait(lock, [this] { return m_isEnding || !m_waiting.empty(); });
            // Asked before the queue, so waiting work is dropped and its futures report a broken
            // promise.
            if (m_isEnding) return;
            work = std::move(m_waiting.front());
            m_waiting.pop_front();
        }
        // Runs without the lock, so that the other thread and Add can go on.
        work();
    }
}

} // namespace torvane
