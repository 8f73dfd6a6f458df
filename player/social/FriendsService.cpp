/*
 * Keeps the player's friends and invites in one Circle, in step with the backend. Loads and the
 * player's own changes both end in Show, which stores the circle with its record number and raises
 * OnFriendsChanged if something is different. A change sets m_isOutdated, so that a load already
 * on its way drops its older answer and asks again. Blocks are separate: they live in the player's
 * document and are saved with it.
 */
#include "player/social/FriendsService.h"

#include "backend/client/BackendClient.h"
#include "backend/client/BackendContentService.h"
#include "backend/client/MSCallHelper.h"
#include "backend/client/PlayerDataMicroserviceClient.h"
#include "core/events/EventService.h"
#include "engine/base/Contains.h"
#include "engine/base/Log.h"
#include "engine/base/ParseNumber.h"
#include "player/social/FriendMemory.h"

#include <algorithm>

namespace torvane {

FriendsService::FriendsService() {
    System<BackendClient>().friendsChanged.Add(*this, [this] { Forget(UpdateFriends()); });
}

bool FriendsService::TakesInvites() const { return !m_player.Part<FriendMemory>().BlockFriendRequest; }

void FriendsService::TakeInvites(bool takes) {
    m_player.Part<FriendMemory>().BlockFriendRequest = !takes;
    m_player.RequestSaveUser();
}

// The other queries go through here, so a new record number empties them all at once, without
// anything being cleared.
const FriendsService::Circle& FriendsService::Known() const {
    static const Circle kNobody;
    return IsLoaded() ? m_circle : kNobody;
}

bool FriendsService::IsFriend(std::string_view playerId) const {
    return Contains(FriendsList(), playerId, &Friend::PlayerID);
}

bool FriendsService::HasAlreadyAskedFriend(std::string_view playerId) const { return Contains(Asked(), playerId); }

// With 31, 32 and 33 received and 31 blocked this gives "32". The block list holds numbers, so an
// id that isn't one is passed over.
std::string FriendsService::NextInvite() const {
    const std::vector<int64_t>& blocked = m_player.Part<FriendMemory>().BlockList;
    for (const std::string& id : Known().invites.received) {
        const auto number = ParseNumber<int64_t>(id);
        if (number && !Contains(blocked, *number)) return id;
    }
    return {};
}

Task<> FriendsService::UpdateFriends() {
    // The first run has no account.
    if (System<BackendContentService>().OfflineMode) co_return;
    // Has to come before Load, whose loop does nothing without it. If a load is running, the flag
    // sends it round once more instead of starting a second.
    m_isOutdated = true;
    if (!m_running || m_running->IsDone()) m_running = Load();
    co_await Task(*m_running);
}

Task<> FriendsService::Load() {
    // The flag is cleared before asking, so one that is set during the requests is seen afterwards
    // and leads to another round.
    while (std::exchange(m_isOutdated, false)) {
        const int record = m_player.RecordNumber();
        const auto friendsTask = MSCallHelper::SecureRequest(PlayerDataMicroserviceClient::GetFriendsData());
        const auto invitesTask = MSCallHelper::SecureRequest(FriendsClient::GetInvites());
        const std::optional<std::vector<Friend>> friends = co_await friendsTask;
        const std::optional<FriendInvites> invites = co_await invitesTask;
        const bool isCurrent = record == m_player.RecordNumber() && !m_isOutdated;
        // If either answer is missing, neither is used: friends and invites are replaced together
        // or stay as they were.
        if (isCurrent && friends && invites) Show({*friends, *invites});
    }
}

void FriendsService::Show(Circle circle) {
    // Without IsLoaded, a new player with the same circle as the last would never get his record
    // number here and would count as not loaded.
    if (IsLoaded() && circle == m_circle) return;
    m_circle = std::move(circle);
    m_record = m_player.RecordNumber();
    Log::Information(Format("[UserService] Updating friends, new count : {0}", m_circle.friends.size()));
    EventService::Raise(OnFriendsChanged{});
}

Task<bool> FriendsService::Change(ServerCall<bool> call, std::function<void(Circle&)> change) {
    const int record = m_player.RecordNumber();
    const bool isDone = co_await MSCallHelper::RequestOrEmpty(std::move(call));
    // False stands for a refusal as well as for no answer. A yes that comes after a change of
    // record must not touch the next player's circle.
    if (!isDone || record != m_player.RecordNumber()) co_return false;
    m_isOutdated = true;
    // Works on a copy because Show compares with m_circle; a change made in place would look like
    // none, and no event would be raised.
    Circle circle = Known();
    change(circle);
    Show(std::move(circle));
    co_return true;
}

Task<bool> FriendsService::Ask(std::string playerId) {
    if (IsFriend(playerId) || HasAlreadyAskedFriend(playerId)) co_return true;
    co_return co_await Change(FriendsClient::SendInvite(playerId),
                              [playerId](Circle& circle) { circle.invites.sent.push_back(playerId); });
}

Task<bool> FriendsService::Remove(std::string playerId) {
    // The id is captured by value, as the function runs only after the backend's answer, when the
    // argument here is gone.
    return Change(FriendsClient::RemoveFriend(playerId), [playerId](Circle& circle) {
        std::erase_if(circle.friends, [&](const Friend& other) { return other.PlayerID == playerId; });
    });
}

// Only the invite goes at once. The new friend is in the list after the next load, since just his
// id is known here.
Task<bool> FriendsService::Accept(std::string playerId) {
    if (IsFriend(playerId)) co_return true;
    co_return co_await Change(FriendsClient::AcceptInvite(playerId),
                              [playerId](Circle& circle) { std::erase(circle.invites.received, playerId); });
}

Task<bool> FriendsService::Decline(std::string playerId) {
    // The block is noted and its save requested before the backend is asked, and the answer isn't
    // waited for. NextInvite therefore passes over him even if the call fails.
    if (const auto number = ParseNumber<int64_t>(playerId)) {
        m_player.Part<FriendMemory>().BlockList.push_back(*number);
        m_player.RequestSaveUser();
    }
    Forget(Change(FriendsClient::DeclineInvite(playerId),
                  [playerId](Circle& circle) { std::erase(circle.invites.received, playerId); }));
    co_return true;
}

} // namespace torvane
