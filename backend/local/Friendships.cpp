/*
 * Keeps each player's friends and open questions in one record of the "friends" collection and
 * serves the calls that read or change it. Reading that record goes through Load, which first lets
 * the other side act: answers that are due turn questions into friendships, and a former opponent
 * may ask. The calls that change something then work on a copy and write it back with SaveOwn. An
 * id stands in at most one of the four lists, because each move erases it from one list before
 * adding it to another.
 */
#include "backend/local/Friendships.h"

#include "backend/client/records/Friend.h"
#include "backend/client/records/FriendInvites.h"
#include "backend/local/PublicProfile.h"
#include "backend/local/RivalLeague.h"
#include "backend/local/ServerFunctions.h"
#include "backend/local/StoredPlayer.h"
#include "core/time/DayList.h"
#include "engine/base/Contains.h"
#include "engine/base/FindIn.h"

#include <algorithm>

namespace torvane {
namespace {

constexpr const char* kCollection = "friends";
constexpr int32_t kDaysBetween = 3;

// The player's friends, and who has asked whom. The other side's answers are made up here.
struct Friendships {
    struct Question {
        std::string playerId;
        // The moment of the answer, which is always yes.
        DateTime answer;
        MEMBERS(playerId, answer)
    };

    std::vector<std::string> friends;
    std::vector<Question> sent;
    std::vector<std::string> received;
    std::vector<std::string> declined;
    DayList days;
    // Counts days on which the record was renewed, not calendar days. It may fall to zero or below
    // while nobody can ask; the next renewal that finds a candidate then asks at once.
    int32_t daysUntilAsked = kDaysBetween;
    MEMBERS(friends, sent, received, declined, days, daysUntilAsked)

    bool Knows(const std::string& id) const {
        return Contains(friends, id) || Contains(received, id) || Contains(declined, id) ||
               Contains(sent, id, &Question::playerId);
    }
};

bool TakeAnswers(const ServerContext& context, Friendships& all) {
    const auto isDue = [&](const Friendships::Question& question) { return question.answer <= context.now; };
    // Both passes use the same predicate and the same context.now, so exactly the questions that
    // became friendships are erased afterwards.
    for (const Friendships::Question& question : all.sent) {
        if (isDue(question)) all.friends.push_back(question.playerId);
    }
    return std::erase_if(all.sent, isDue) > 0;
}

// On every third day that he plays, one of those against whom he raced last wants to be his friend.
bool AskPlayer(ServerContext& context, Friendships& all) {
    constexpr size_t kEnoughFriends = 8;
    // Without a stored player no day is noted, so the countdown starts only once his record
    // exists.
    if (!context.store.Find("players", context.playerId)) return false;
    // From 3 the count goes to 2, 1 and 0 on three new days, and on the third somebody may ask.
    // Every exit below returns isNewDay, because a new day is a change by itself: unless
    // RenewFriendships saves it, the shortened count is lost with this copy.
    const bool isNewDay = all.days.Add(context.now);
    if (isNewDay) --all.daysUntilAsked;
    if (all.daysUntilAsked > 0 || all.friends.size() >= kEnoughFriends) return isNewDay;
    const auto player = context.LoadOwn<StoredPlayer>("players");
    if (player.BlockFriendRequest) return isNewDay;
    std::vector<std::string> candidates = player.PreviousOpponents;
    // Knows covers the declined too, so whoever was turned away or removed isn't drawn again. The
    // block list holds numbers, hence std::stoll, which throws for an id that isn't one.
    std::erase_if(candidates,
                  [&](const std::string& id) { return all.Knows(id) || Contains(player.BlockList, std::stoll(id)); });
    if (candidates.empty()) return isNewDay;
    all.received.push_back(context.random.Pick(candidates));
    // The count starts again only when somebody has really asked; the exits above leave it where
    // it is.
    all.daysUntilAsked = kDaysBetween;
    return true;
}

// RenewFriendships saves what it changes, so reading the record again gives the state after it.
// The result is a copy: a caller that changes it has to call SaveOwn.
Friendships Load(ServerContext& context) {
    RenewFriendships(context);
    return context.LoadOwn<Friendships>(kCollection);
}

FriendInvites GetInvites(ServerContext& context) {
    const Friendships all = Load(context);
    FriendInvites invites{.received = all.received, .sent = {}};
    for (const Friendships::Question& question : all.sent) invites.sent.push_back(question.playerId);
    return invites;
}

// A team of the league thinks about it for some minutes.
bool SendInvite(ServerContext& context, std::string playerId) {
    constexpr int32_t kShortest = 2;
    constexpr int32_t kLongest = 10;
    // Checked before anything is loaded, so an unknown id leaves the record untouched.
    if (!context.league.Find(playerId, {})) throw std::invalid_argument("There is no player " + playerId);
    Friendships all = Load(context);
    // If he has asked already, the two wishes meet and they are friends at once. A declined or
    // unknown id gets a question with a random wait. For a friend, or somebody already asked,
    // neither branch applies, so a repeated invitation adds no second question.
    if (std::erase(all.received, playerId) > 0) {
        all.friends.push_back(playerId);
    } else if (std::erase(all.declined, playerId) > 0 || !all.Knows(playerId)) {
        const std::chrono::minutes wait{context.random.Range(kShortest, kLongest + 1)};
        all.sent.push_back({playerId, context.now + wait});
    }
    context.SaveOwn(kCollection, all);
    return true;
}

bool AcceptInvite(ServerContext& context, std::string playerId) {
    Friendships all = Load(context);
    // Whoever isn't in received is either a friend already, which counts as success, or never
    // asked, which throws. Both ways end before SaveOwn.
    const bool isAsked = std::erase(all.received, playerId) > 0;
    // The answer to his first yes may have got lost.
    if (!isAsked && Contains(all.friends, playerId)) return true;
    if (!isAsked) throw std::invalid_argument("Nobody has asked: " + playerId);
    all.friends.push_back(playerId);
    context.SaveOwn(kCollection, all);
    return true;
}

// Both erasures run, as they are operands of one sum, and declined gets a single entry. An id
// found in neither list changes nothing and still gives true.
bool DeclineInvite(ServerContext& context, std::string playerId) {
    Friendships all = Load(context);
    // Also after a yes whose answer got lost: his last word counts.
    if (std::erase(all.received, playerId) + std::erase(all.friends, playerId) > 0) all.declined.push_back(playerId);
    context.SaveOwn(kCollection, all);
    return true;
}

// Whom the player has parted with doesn't come back by himself.
bool RemoveFriend(ServerContext& context, std::string playerId) {
    Friendships all = Load(context);
    // In declined he stays known to AskPlayer, which passes him over. Only an invitation by the
    // player himself takes him out again. A question still waiting in sent isn't withdrawn here.
    if (std::erase(all.friends, playerId) > 0) all.declined.push_back(playerId);
    context.SaveOwn(kCollection, all);
    return true;
}

// Doesn't check for friendship, so it answers for other teams as well. Without a car among the
// items in use, LastCarUsed is 0.
Friend GetFriendData(ServerContext& context, std::string playerId) {
    const SmallPlayerDataStruct team = GetSmallData(context, std::move(playerId));
    // The pointer leads into team.items, so team has to live until the result is built.
    const auto* car =
        FindWhere(team.items, [&](const ItemStruct& item) { return item.IsUsed && context.content.IsCar(item.Id); });
    return {.Username = team.Name,
            .PlayerID = team.PlayerId,
            .PictureUploadID = team.PictureUploadID,
            .HasPurchasedVipSubsciption = team.HasPurchasedVipSubscription,
            .LeaguePoints = static_cast<float>(team.LeaguePoints),
            .Level = team.Level,
            .SelectedFlag = team.SelectedFlag,
            .LastCarUsed = car ? car->Id : 0};
}

std::vector<Friend> GetFriendsData(ServerContext& context) {
    std::vector<Friend> friends;
    for (const std::string& id : LoadFriends(context)) friends.push_back(GetFriendData(context, id));
    return friends;
}

const ServerFunctions kFunctions{
    {"Friends.GetInvites", GetInvites},
    {"Friends.SendInvite", SendInvite},
    {"Friends.AcceptInvite", AcceptInvite},
    {"Friends.DeclineInvite", DeclineInvite},
    {"Friends.RemoveFriend", RemoveFriend},
    {"PlayerDataMicroservice.GetFriendsData", GetFriendsData},
    {"PlayerDataMicroservice.GetFriendData", GetFriendData},
};

} // namespace

std::vector<std::string> LoadFriends(ServerContext& context) { return Load(context).friends; }

// Answers are taken first, so that friends won just now count towards the limit in AskPlayer. The
// two results are kept in variables because a direct || would skip AskPlayer whenever an answer
// was due. Without a change nothing is written, which matters as this runs on each reading.
bool RenewFriendships(ServerContext& context) {
    auto all = context.LoadOwn<Friendships>(kCollection);
    const bool hasAnswers = TakeAnswers(context, all);
    const bool isAsked = AskPlayer(context, all);
    if (hasAnswers || isAsked) context.SaveOwn(kCollection, all);
    return hasAnswers || isAsked;
}

} // namespace torvane
