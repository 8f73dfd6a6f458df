/*
 * Describes one test-drive challenge: where and with what it is raced, what it costs, how it is
 * won, what it pays and how far the player has got. It is plain data without checks.
 */
#pragma once
#include "engine/base/Members.h"

#include <cstdint>
#include <string>

namespace torvane {

enum class ChallengeReward { CURRENCY = 0, BOOSTER = 1, CARD = 2 };
enum class ChallengeWinCon { BEAT_OPP = 0, PLACE_1 = 1, PLACE_2 = 2 };

// The test-drive challenge.
struct ChallengeRaceStruct {
    std::string ID;
    int32_t league = 0;
    int32_t circuitID = 0;
    // -1 for none.
    int32_t categoryRestriction = -1;
    // Starts at -1 like the category, so 0 isn't taken for a missing restriction.
    int32_t carRestriction = -1;
    int32_t entryFee = 0;
    ChallengeReward rewardType = ChallengeReward::CURRENCY;
    std::string rewardId;
    int32_t rewardAmount = 0;
    // A second reward with its own kind, id and amount; none of it is derived from the first.
    ChallengeReward vipRewardType = ChallengeReward::CURRENCY;
    std::string vipRewardId;
    int32_t vipRewardAmount = 0;
    ChallengeWinCon winCon = ChallengeWinCon::BEAT_OPP;
    int32_t winDetail = 0;
    bool completed = false;
    bool collected = false;
    bool isFeatured = false;
    bool testDrive = false;
    MEMBERS(ID, league, circuitID, categoryRestriction, carRestriction, entryFee, rewardType, rewardId, rewardAmount,
            vipRewardType, vipRewardId, vipRewardAmount, winCon, winDetail, completed, collected, isFeatured, testDrive)
};

} // namespace torvane
