#pragma once
#include "engine/base/Members.h"

#include <string>

namespace torvane {

// An account that the player has somewhere else. The token proves it; it is neither logged nor kept.
struct OutsideAccount {
    enum class Kind { SocialNetwork, StoreGames };
    Kind kind = Kind::SocialNetwork;
    std::string token;
};

// Whom an outside account leads to. An account without a saved team doesn't count.
struct OutsideAccountOwner {
    enum class Who { Nobody, Me, Another };
    Who who = Who::Nobody;
    // The other player's.
    std::string playerId;
    MEMBERS(who, playerId)
};

} // namespace torvane
