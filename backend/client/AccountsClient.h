#pragma once
#include "backend/client/ServerCall.h"
#include "engine/base/DateTime.h"

#include <optional>

namespace torvane {

// What the backend tells of accounts beside their teams.
struct AccountsClient {
    // When that player last began to play; none where nobody has noted it.
    static auto FindLastSeen(const std::string& playerId) {
        return MakeCall<std::optional<DateTime>>("Accounts", "FindLastSeen", false, playerId);
    }
};

} // namespace torvane
