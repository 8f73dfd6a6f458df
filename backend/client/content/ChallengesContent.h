/*
 * Plain record of one challenge: the leagues, cars and circuits it is for, its fee, what counts as
 * a win, and the rewards. Each reward is spread over three fields, type, id and amount, that must
 * be read together.
 */
#pragma once
#include "engine/base/Members.h"

#include <cstdint>
#include <string>
#include <vector>

namespace torvane {

// A challenge race that days can draw.
struct ChallengesContent {
    std::string ID;
    std::vector<int32_t> league;
    int32_t car_restriction = 0;
    std::vector<int32_t> circuits;
    int32_t ai_difficulty = 0;
    std::string rewardType;
    std::string rewardId;
    int32_t rewardAmount = 0;
    // Mirrors the three plain reward fields, with its own type, so the two rewards can differ in
    // kind as well as in amount.
    std::string vipRewardType;
    std::string vipRewardId;
    int32_t vipRewardAmount = 0;
    int32_t entryFee = 0;
    std::string win_condition;
    int32_t win_detail = 0;
    int32_t featured = 0;
    int32_t daily = 0;
    int32_t circuit = 0;
    MEMBERS(ID, league, car_restriction, circuits, ai_difficulty, rewardType, rewardId, rewardAmount, vipRewardType,
            vipRewardId, vipRewardAmount, entryFee, win_condition, win_detail, featured, daily, circuit)

    static constexpr const char* kContentType = "metadata.challenges";
};

} // namespace torvane
