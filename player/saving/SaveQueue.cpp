/*
 * Sends documents one batch at a time and keeps them until the backend has taken them. Add merges
 * newer documents into m_next, Update starts Send when no send, pause or hold is in the way, and
 * PutBack returns a failed batch to m_next. m_added and m_kept count batches, by which PlayerSaver
 * tells whether its own has arrived.
 */
#include "player/saving/SaveQueue.h"

#include "backend/client/MSCallHelper.h"
#include "backend/client/PlayerDataMicroserviceClient.h"
#include "engine/base/Guid.h"
#include "engine/base/Log.h"
#include "player/record/UserService.h"

namespace torvane {

void SaveQueue::Documents::Add(Documents newer) {
    const auto take = [](std::string& document, std::string& other) {
        // So an older inventory survives a newer batch that brings only the user.
        if (!other.empty()) document = std::move(other);
    };
    take(user, newer.user);
    take(inventory, newer.inventory);
    take(tradeItems, newer.tradeItems);
    take(timedEvents, newer.timedEvents);
}

void SaveQueue::Add(Documents documents, bool isFirstRun) {
    m_next.Add(std::move(documents));
    ++m_added;
    // A request id belongs to one fixed content. While a send is running it is still in use; Send
    // or PutBack clears it later.
    if (!m_isSending) m_requestId.clear();
    m_isFirstRun |= isFirstRun;
    Update();
}

void SaveQueue::Update() {
    const bool isDue = World::Current().clock.UnscaledTime() >= m_retryTime;
    if (!m_isSending && !m_next.IsEmpty() && isDue && !IsHeld()) Forget(Send());
}

void SaveQueue::Hurry() {
    m_retryTime = 0;
    Update();
}

void SaveQueue::Drop() {
    m_next = {};
    m_isFirstRun = false;
    // Meant for a send under way: if it fails, PutBack discards its documents.
    m_isDropped = true;
}

Task<> SaveQueue::Finish() {
    Hurry();
    const int failures = m_failures;
    const auto isDone = [this] { return !m_isSending && m_next.IsEmpty(); };
    co_await Until([this, isDone, failures] { return isDone() || m_failures > failures; });
    if (!isDone()) throw std::runtime_error("The last changes couldn't be saved");
}

bool SaveQueue::IsHeld() const { return !m_isFirstRun && System<UserService>().SavePrevented(); }

Task<> SaveQueue::Send() {
    m_isSending = true;
    m_isDropped = false;
    const Documents sent = std::exchange(m_next, {});
    // Taken before the wait: if a fifth batch is added while the fourth is on its way, only 4
    // count as kept.
    const uint64_t last = m_added;
    if (m_requestId.empty()) m_requestId = NewGuid();
    const bool isSaved = co_await Try(sent);
    m_isSending = false;
    if (!isSaved) {
        PutBack(sent);
        co_return;
    }
    m_failures = 0;
    m_kept = last;
    m_requestId.clear();
    m_isFirstRun &= !m_next.IsEmpty();
    Log::Information("The player is saved");
    Update();
}

Task<bool> SaveQueue::Try(const Documents& documents) {
    ServerRequest request = PlayerDataMicroserviceClient::ReplaceOrInsertAllFromJsonCurrent(
                                documents.user, documents.inventory, documents.tradeItems, documents.timedEvents)
                                .request;
    request.requestId = m_requestId;
    const auto start = [this, request, isRepeat = false](const std::string&) mutable {
        // The first call goes through; from the second on a hold stops it.
        if (std::exchange(isRepeat, true) && IsHeld()) throw std::runtime_error("Saves are held back");
        return System<BackendClient>().Call(request);
    };
    const auto answer = co_await System<MSCallHelper>().Repeat<std::string>("Save", start, false);
    co_return answer.has_value();
}

void SaveQueue::PutBack(Documents unsent) {
    constexpr double kFirstPause = 5;
    constexpr double kLongestPause = 300;
    // Gives 5, 10, 20 seconds and so on; the seventh failure in a row would give 320 and gets 300.
    const double pause = std::min(kLongestPause, kFirstPause * std::exp2(m_failures));
    // What was held back goes out with the end of the hold.
    if (!IsHeld()) m_retryTime = World::Current().clock.UnscaledTime() + pause;
    ++m_failures;
    // Has to look at m_next before the merge below empties it.
    if (m_isDropped || !m_next.IsEmpty()) m_requestId.clear();
    if (m_isDropped) return;
    // What has been added meanwhile is newer.
    unsent.Add(std::exchange(m_next, {}));
    m_next = std::move(unsent);
}

} // namespace torvane
