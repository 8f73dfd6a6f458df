/*
 * Finds the teams that have accepted the player's requests. The ids he has asked are kept in the
 * settings under a key with his own id; TakeNew compares them with the friends list, and NoteRead
 * strikes one out. m_taken lives in memory alone, so an answer handed out but not read comes again
 * after a restart.
 */
#include "social/rules/FriendAnswers.h"

#include "engine/base/Contains.h"
#include "engine/base/FindIn.h"
#include "engine/platform/Settings.h"
#include "player/social/FriendsService.h"

#include <algorithm>
#include <iterator>
#include <sstream>

namespace torvane {
namespace {

using Ids = std::vector<std::string>;

std::string Key() { return "AskedTeams." + System<UserService>().User.PlayerId; }

Ids LoadAsked() {
    std::istringstream stored(System<Settings>().GetString(Key()));
    return {std::istream_iterator<std::string>(stored), {}};
}

void StoreAsked(const Ids& asked) {
    Settings& settings = System<Settings>();
    std::string stored;
    for (const std::string& id : asked) stored += id + ' ';
    // An unchanged list isn't saved again.
    if (stored == settings.GetString(Key())) return;
    settings.SetString(Key(), stored);
    settings.Save();
}

} // namespace

std::vector<Friend> FriendAnswers::TakeNew() {
    const FriendsService& friends = System<FriendsService>();
    // The new list starts with the requests still open. Stored ids that are now friends join it
    // until they are read; those that are neither are forgotten.
    Ids asked = friends.Asked();
    std::vector<Friend> answers;
    for (const std::string& id : LoadAsked()) {
        const auto* team = FindIn(friends.FriendsList(), id, &Friend::PlayerID);
        if (!team) continue;
        asked.push_back(id);
        if (Contains(m_taken, id)) continue;
        m_taken.push_back(id);
        answers.push_back(*team);
    }
    StoreAsked(asked);
    return answers;
}

void FriendAnswers::NoteRead(const std::string& playerId) {
    std::erase(m_taken, playerId);
    Ids asked = LoadAsked();
    std::erase(asked, playerId);
    StoreAsked(asked);
}

} // namespace torvane
