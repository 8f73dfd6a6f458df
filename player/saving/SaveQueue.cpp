#include "player/saving/SaveQueue.h"

#include "backend/client/MSCallHelper.h"
#include "backend/client/PlayerDataMicroserviceClient.h"
#include "core/events/EventService.h"
#include "engine/base/Log.h"
#include "player/PlayerEvents.h"

namespace torvane {

void SaveQueue::Documents::Add(Documents newer) {
    const auto take = [](std::string& document, std::string& other) {
        if (!other.empty()) document = std::move(other);
    };
    take(user, newer.user);
    take(inventory, newer.inventory);
    take(tradeItems, newer.tradeItems);
    take(timedEvents, newer.timedEvents);
}

void SaveQueue::Add(Documents documents) {
    m_next.Add(std::move(documents));
    if (!m_isSending && !m_next.IsEmpty()) Forget(Send());
}

void SaveQueue::Drop() {
    m_next = {};
    m_isDropped = true;
}

Task<> SaveQueue::Finish() {
    m_retryTime = 0;
    const int failures = m_failures;
    co_await Until([this, failures] { return !m_isSending || m_failures > failures; });
    if (m_isSending) throw std::runtime_error("The last changes couldn't be saved");
}

Task<> SaveQueue::Send() {
    m_isSending = true;
    while (!m_next.IsEmpty()) {
        const Documents sent = std::exchange(m_next, {});
        m_isDropped = false;
        const auto answer =
            co_await MSCallHelper::SecureRequest(PlayerDataMicroserviceClient::ReplaceOrInsertAllFromJsonCurrent(
                sent.user, sent.inventory, sent.tradeItems, sent.timedEvents));
        if (answer) {
            m_failures = 0;
            Log::Information("The player is saved");
            if (!sent.user.empty()) EventService::Raise(OnSaveUserDone{});
            continue;
        }
        PutBack(sent);
        if (m_next.IsEmpty()) break;
        co_await Until([this] { return World::Current().clock.UnscaledTime() >= m_retryTime; });
    }
    m_isSending = false;
}

void SaveQueue::PutBack(Documents unsent) {
    constexpr double kFirstPause = 5;
    constexpr double kLongestPause = 300;
    const double pause = std::min(kLongestPause, kFirstPause * std::exp2(m_failures));
    m_retryTime = World::Current().clock.UnscaledTime() + pause;
    ++m_failures;
    if (m_isDropped) return;
    // What has been added meanwhile is newer.
    unsent.Add(std::exchange(m_next, {}));
    m_next = std::move(unsent);
}

} // namespace torvane
