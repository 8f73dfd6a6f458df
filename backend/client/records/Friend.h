/*
 * Holds what a list shows of a friend. Two compare equal only when every field does, so after a
 * new Level the same friend differs; tell friends apart by PlayerID.
 */
#pragma once
#include "engine/base/Members.h"

#include <cstdint>
#include <string>

namespace torvane {

// A friend as lists show him.
struct Friend {
    std::string Username;
    std::string PlayerID;
    std::string PictureUploadID;
    bool HasPurchasedVipSubsciption = false;
    float LeaguePoints = 0;
    int32_t Level = 0;
    std::string SelectedFlag;
    int32_t LastCarUsed = 0;
    MEMBERS(Username, PlayerID, PictureUploadID, HasPurchasedVipSubsciption, LeaguePoints, Level, SelectedFlag,
            LastCarUsed)
    bool operator==(const Friend&) const = default;
};

} // namespace torvane
