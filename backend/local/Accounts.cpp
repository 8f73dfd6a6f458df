/*
 * Keeps the ways to a player as documents in the store: outside ids and devices each lead to a
 * player's id, and the session holds the current device and player. FindOwner decides whether an
 * outside account may be tied to the player, while signing in points both the device and the
 * session at the account's owner. The table at the end makes the functions callable by name;
 * NoteAccount isn't in it and takes the store directly.
 */
#include "backend/local/Accounts.h"

#include "backend/local/PlayerRecords.h"
#include "backend/local/ServerFunctions.h"
#include "engine/base/EnumNames.h"
#include "engine/base/Json.h"

namespace torvane {
namespace {

constexpr const char* kOutside = "outsideAccounts";
constexpr const char* kAccounts = "accounts";

struct Account {
    // Empty for a player without a record: FindLastSeen then parses "{}", which sets no date.
    std::optional<DateTime> lastSeen;
    MEMBERS(lastSeen)
};

// The documents lead from an id to a player and not back, so finding a player's own ids means
// reading the whole collection.
std::vector<std::string> OwnIds(const ServerContext& context, const char* collection) {
    std::vector<std::string> ids = context.store.Ids(collection);
    std::erase_if(ids, [&](const std::string& id) { return context.store.Find(collection, id) != context.playerId; });
    return ids;
}

} // namespace

std::optional<DateTime> FindLastSeen(const ServerContext& context, std::string playerId) {
    return ParseJson<Account>(context.store.Find(kAccounts, playerId).value_or("{}")).lastSeen;
}

void NoteAccount(DocumentStore& store, const std::string& player, DateTime now) {
    store.Put(kAccounts, player, ToJson(Account{now}).Write());
}

std::vector<OutsideAccount::Kind> GetOutsideAccounts(ServerContext& context) {
    std::vector<OutsideAccount::Kind> kinds;
    for (const std::string& id : OwnIds(context, kOutside)) {
        // The kind is what stands before the slash: "Kind/17" gives "Kind". Without a slash,
        // substr takes the whole id.
        kinds.push_back(*EnumFromName<OutsideAccount::Kind>(id.substr(0, id.find('/'))));
    }
    return kinds;
}

OutsideAccountOwner FindOwner(ServerContext& context, std::string outsideId) {
    const std::optional<std::string> owner = context.store.Find(kOutside, outsideId);
    if (owner == context.playerId) return {.who = OutsideAccountOwner::Who::Me};
    // An id whose owner has no document in "players" gets the same answer as one that was never
    // tied.
    if (!owner || !context.store.Find("players", *owner)) return {};
    return {.who = OutsideAccountOwner::Who::Another, .playerId = *owner};
}

void AddOutsideAccount(ServerContext& context, std::string outsideId) {
    if (FindOwner(context, outsideId).who == OutsideAccountOwner::Who::Another) {
        throw std::invalid_argument("That outside account leads to another team");
    }
    // Also reached when the id is the player's own already; a repeated call then writes the same
    // value again.
    context.store.Put(kOutside, outsideId, context.playerId);
}

void RemoveOutsideAccount(ServerContext& context, std::string outsideId) {
    if (context.store.Find(kOutside, outsideId) == context.playerId) {
        context.store.Delete(kOutside, outsideId);
        return;
    }
    // A repeated call finds it gone already. Whoever has logged in with another one keeps his.
    const std::string kind = outsideId.substr(0, outsideId.find('/') + 1);
    // The prefix still ends in its slash, so a kind doesn't match another whose name merely begins
    // with it.
    const std::vector<std::string> own = OwnIds(context, kOutside);
    if (std::ranges::any_of(own, [&](const std::string& id) { return id.starts_with(kind); })) {
        throw std::invalid_argument("The player's team is tied to another outside account");
    }
}

void SignInWithOutsideAccount(ServerContext& context, std::string outsideId) {
    const std::optional<std::string> owner = context.store.Find(kOutside, outsideId);
    if (!owner) throw std::invalid_argument("That outside account leads to nobody");
    if (const auto device = context.store.Find("session", "device")) context.store.Put("devices", *device, *owner);
    context.store.Put("session", "player", *owner);
}

void ForgetDevice(ServerContext& context) {
    // Only the device's tie to the player goes. Its id stays in the session, where a later sign-in
    // finds it and ties it anew.
    if (const auto device = context.store.Find("session", "device")) context.store.Delete("devices", *device);
    context.store.Delete("session", "player");
}

std::string DeleteAccount(ServerContext& context) {
    ResetPlayer(context);
    for (const char* way : {"devices", kOutside}) {
        // Covers all the player's devices, not just the current one as in ForgetDevice. OwnIds
        // returns a list of its own, so deleting doesn't disturb the loop.
        for (const std::string& id : OwnIds(context, way)) context.store.Delete(way, id);
    }
    context.store.Delete(kAccounts, context.playerId);
    context.store.Delete("session", "player");
    return "deleted";
}

namespace {

const ServerFunctions kFunctions{
    {"Accounts.GetOutsideAccounts", GetOutsideAccounts},
    {"Accounts.FindLastSeen", FindLastSeen},
    {"Accounts.FindOwner", FindOwner},
    {"Accounts.AddOutsideAccount", AddOutsideAccount},
    {"Accounts.RemoveOutsideAccount", RemoveOutsideAccount},
    {"Accounts.SignInWithOutsideAccount", SignInWithOutsideAccount},
    {"Accounts.ForgetDevice", ForgetDevice},
    {"PlayerDataMicroservice.DeleteAccount", DeleteAccount},
};

} // namespace
} // namespace torvane
