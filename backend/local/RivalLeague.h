#pragma once
#include "backend/client/records/MatchMakingResultStrings.h"
#include "backend/client/records/SmallPlayerDataStruct.h"
#include "backend/local/ServerContent.h"
#include "engine/base/Random.h"

namespace torvane {

// All other teams of the world. They are made from the content, always the same ones. Most of them win or lose a little
// from day to day; that follows from the date alone, so nothing of it is stored, and each stays in its division.
class RivalLeague {
public:
    using Day = std::chrono::sys_days;

    // The content has to stay.
    explicit RivalLeague(const ServerContent& content);

    // As they stand on that day, without their cards and cars.
    std::vector<SmallPlayerDataStruct> TeamsOn(Day day) const;
    // With all that it has; none for somebody else's id.
    std::optional<SmallPlayerDataStruct> Find(std::string_view id, Day day) const;
    // The opponents of one race. Nobody drives for two teams there: an equal comes for whoever does, or who is one of
    // the player's own cards.
    std::vector<SmallPlayerDataStruct> FindField(const std::vector<std::string>& ids,
                                                 const std::vector<int32_t>& playersCards, Day day) const;
    // Some of the teams next to that many points, but none of the last race. One of them is the rival.
    // Up to the top league they come from the same few; the others there only fill the rankings.
    MatchMakingResultStrings FindOpponents(int32_t leaguePoints, size_t amount,
                                           const std::vector<std::string>& previousOpponents, Random& random) const;

    // Where his equals stand when everybody races in the same lent car, so that his own best one doesn't help him.
    // `form` says how he has done there so far, 0 for newcomers: a table alone can't suit the best and all others.
    int32_t PointsInLentCar(int32_t leaguePoints, int32_t form) const;

    // What a team of that many points typically owns.
    struct Wealth {
        int32_t level = 0;
        int32_t cards = 0;
        int32_t cars = 0;
    };
    static Wealth WealthAt(int32_t leaguePoints);

private:
    void AddTeam(const RivalTeams::TeamName& name, int32_t leaguePoints);
    int32_t PointsOn(Day day, size_t index) const;

    const ServerContent& m_content;
    std::vector<SmallPlayerDataStruct> m_teams;
};

} // namespace torvane
