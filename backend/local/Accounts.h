#pragma once
#include "backend/client/OutsideAccount.h"
#include "backend/local/ServerContext.h"

namespace torvane {

// How players are found again: by their devices, and by accounts that they have elsewhere. The id of such an account is
// its kind and its own id there.
std::vector<OutsideAccount::Kind> GetOutsideAccounts(ServerContext& context);
OutsideAccountOwner FindOwner(ServerContext& context, std::string outsideId);
void AddOutsideAccount(ServerContext& context, std::string outsideId);
void RemoveOutsideAccount(ServerContext& context, std::string outsideId);
void SignInWithOutsideAccount(ServerContext& context, std::string outsideId);
void ForgetDevice(ServerContext& context);

// The player begins to play, for the first time or again.
void NoteAccount(DocumentStore& store, const std::string& player, DateTime now);
std::optional<DateTime> FindLastSeen(const ServerContext& context, std::string playerId);
// Leaves nothing of the player, nor any way to him.
std::string DeleteAccount(ServerContext& context);

} // namespace torvane
