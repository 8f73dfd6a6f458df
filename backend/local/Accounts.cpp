#include "backend/local/Accounts.h"

#include "backend/local/PlayerRecords.h"
#include "engine/base/EnumNames.h"

namespace torvane {
namespace {

constexpr const char* kOutside = "outsideAccounts";

std::vector<std::string> OwnIds(const ServerContext& context, const char* collection) {
    std::vector<std::string> ids = context.store.Ids(collection);
    std::erase_if(ids, [&](const std::string& id) { return context.store.Find(collection, id) != context.playerId; });
    return ids;
}

} // namespace

std::vector<OutsideAccount::Kind> GetOutsideAccounts(ServerContext& context) {
    std::vector<OutsideAccount::Kind> kinds;
    for (const std::string& id : OwnIds(context, kOutside)) {
        kinds.push_back(*EnumFromName<OutsideAccount::Kind>(id.substr(0, id.find('/'))));
    }
    return kinds;
}

OutsideAccountOwner FindOwner(ServerContext& context, std::string outsideId) {
    const std::optional<std::string> owner = context.store.Find(kOutside, outsideId);
    if (owner == context.playerId) return {.who = OutsideAccountOwner::Who::Me};
    if (!owner || !context.store.Find("players", *owner)) return {};
    return {.who = OutsideAccountOwner::Who::Another, .playerId = *owner};
}

void AddOutsideAccount(ServerContext& context, std::string outsideId) {
    if (FindOwner(context, outsideId).who == OutsideAccountOwner::Who::Another) {
        throw std::invalid_argument("That outside account leads to another team");
    }
    context.store.Put(kOutside, outsideId, context.playerId);
}

void RemoveOutsideAccount(ServerContext& context, std::string outsideId) {
    if (context.store.Find(kOutside, outsideId) == context.playerId) context.store.Delete(kOutside, outsideId);
}

void SignInWithOutsideAccount(ServerContext& context, std::string outsideId) {
    const std::optional<std::string> owner = context.store.Find(kOutside, outsideId);
    if (!owner) throw std::invalid_argument("That outside account leads to nobody");
    if (const auto device = context.store.Find("session", "device")) context.store.Put("devices", *device, *owner);
    context.store.Put("session", "player", *owner);
}

void ForgetDevice(ServerContext& context) {
    if (const auto device = context.store.Find("session", "device")) context.store.Delete("devices", *device);
    context.store.Delete("session", "player");
}

std::string DeleteAccount(ServerContext& context) {
    ResetPlayer(context);
    for (const char* way : {"devices", kOutside}) {
        for (const std::string& id : OwnIds(context, way)) context.store.Delete(way, id);
    }
    context.store.Delete("accounts", context.playerId);
    context.store.Delete("session", "player");
    return "deleted";
}

} // namespace torvane
