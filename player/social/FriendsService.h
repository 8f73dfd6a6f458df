#pragma once
#include "backend/client/FriendsClient.h"
#include "backend/client/records/Friend.h"
#include "engine/scene/Task.h"
#include "player/record/UserService.h"

namespace torvane {

// Friends or invites of the player are others than before.
struct OnFriendsChanged {};

// The player's friends, who asks to be one, and whom he has asked. It is loaded whenever he comes to the headquarters
// and when the backend tells of a change; what can't be had leaves it as it was.
class FriendsService : public Tracked {
public:
    FriendsService();

    // Overlapping loads are one.
    Task<> UpdateFriends();

    bool IsLoaded() const { return m_record == m_player.RecordNumber(); }
    // All of it is empty until the player's own has come.
    const std::vector<Friend>& FriendsList() const { return Known().friends; }
    bool IsFriend(std::string_view playerId) const;
    // Whom the player has asked and who haven't answered yet.
    const std::vector<std::string>& Asked() const { return Known().invites.sent; }
    bool HasAlreadyAskedFriend(std::string_view playerId) const;
    // The first who asks the player and whom he hasn't blocked; empty for nobody.
    std::string NextInvite() const;

    // Each is false when the backend can't be had; nothing has changed then, as far as anybody knows.
    // Who thinks about it already isn't asked twice.
    Task<bool> Ask(std::string playerId);
    Task<bool> Remove(std::string playerId);
    Task<bool> Accept(std::string playerId);
    // The player blocks him for good, whether or not the backend can be had.
    Task<bool> Decline(std::string playerId);
    // Whether other teams may ask him at all.
    bool TakesInvites() const;
    void TakeInvites(bool takes);

private:
    struct Circle {
        std::vector<Friend> friends;
        FriendInvites invites;
        bool operator==(const Circle&) const = default;
    };

    const Circle& Known() const;
    Task<> Load();
    // Shows a change at once, before the backend has told all of it.
    Task<bool> Change(ServerCall<bool> call, std::function<void(Circle&)> change);
    void Show(Circle circle);

    UserService& m_player = System<UserService>();
    Circle m_circle;
    // Whose friends they are.
    int m_record = -1;
    std::optional<Task<>> m_running;
    // What is on its way may be older than the last change.
    bool m_isOutdated = false;
};

} // namespace torvane
