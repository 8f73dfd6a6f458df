#pragma once
#include "cards/rules/Reward.h"
#include "events/rules/EventMemory.h"

namespace torvane {

// Five races in one week, opened by points. Staff try it out: nobody pays its rewards.
struct WeeklyEvent {
    struct Reward {
        int32_t points = 0;
        std::string rewardType;
        std::string RewardID;
        int32_t RewardCount = 0;
        MEMBERS(points, rewardType, RewardID, RewardCount)
    };
    // What the player should reach in a race, and why.
    struct Objective {
        enum class Kind { NextRound, Reward, Improve };
        Kind kind = Kind::Improve;
        int32_t points = 0;
        bool operator==(const Objective&) const = default;
    };

    std::string ID;
    std::vector<int32_t> Circuits;
    DateTime StartDate;
    DateTime EndDate;
    std::vector<Reward> RewardsL4;
    std::vector<Reward> RewardsL3;
    std::vector<Reward> RewardsL2;
    std::vector<Reward> RewardsL1;
    // In cash, by league from the lowest up.
    std::vector<int32_t> EntryFee;
    // By race, the points that open it.
    std::vector<int32_t> UnlockCondition;
    // Where the teams of the player's league are ranked.
    std::string LeaderboardId;
    MEMBERS(ID, Circuits, StartDate, EndDate, RewardsL4, RewardsL3, RewardsL2, RewardsL1, EntryFee, UnlockCondition,
            LeaderboardId)

    bool IsOngoing(DateTime now) const { return StartDate <= now && EndDate > now; }
    // Of the player's league. The top league shares those of the one below.
    const std::vector<Reward>& LeagueRewards() const;
    Currency LeagueFee() const;
    bool IsOpen(const PlayerProgressionInfoStruct& progress, size_t race) const;
    Objective GetObjective(const PlayerProgressionInfoStruct& progress, size_t race) const;
};

// The one that runs, and the race of it that is being driven.
class WeeklyEvents {
public:
    // Begins this week's, as the content has it.
    void Begin();

    std::optional<WeeklyEvent> weeklyEvent;

    // The player's in this event; what he had in another one is gone.
    PlayerProgressionInfoStruct& Progress();
    // Those with which he came to the event: its ranking keeps him in their league, wherever he climbs meanwhile.
    int32_t GetLeaguePoints();
    // Names that league's ranking: "WeeklyEventL3".
    std::string LeaderboardCode();
    // The better points and the shorter time, each for itself.
    void NoteResult(size_t race, int32_t points, double seconds, std::array<int32_t, 2> places);
};

} // namespace torvane
