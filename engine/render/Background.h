#pragma once
#include <condition_variable>
#include <deque>
#include <functional>
#include <future>
#include <mutex>
#include <thread>
#include <vector>

namespace torvane {

// Threads that work beside the game, first come, first served. What hasn't begun when it ends is left out.
class Background {
public:
    Background();
    ~Background();

    // Gives what the work gives; its exceptions come out there too.
    template <class Work>
    auto Run(Work work) {
        using Result = std::invoke_result_t<Work&>;
        const auto task = std::make_shared<std::packaged_task<Result()>>(std::move(work));
        std::future<Result> result = task->get_future();
        Add([task] { (*task)(); });
        return result;
    }

private:
    void Add(std::function<void()> work);
    void WorkOn();

    std::mutex m_mutex;
    std::condition_variable m_hasWork;
    std::deque<std::function<void()>> m_waiting;
    bool m_isEnding = false;
    std::vector<std::thread> m_threads;
};

template <class T>
bool HasArrived(const std::future<T>& future) {
    return future.wait_for(std::chrono::seconds(0)) == std::future_status::ready;
}

} // namespace torvane
