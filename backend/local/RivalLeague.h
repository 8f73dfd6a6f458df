#pragma once
#include "backend/client/records/MatchMakingResultStrings.h"
#include "backend/client/records/SmallPlayerDataStruct.h"
#include "backend/local/ServerContent.h"
#include "engine/base/Random.h"

namespace torvane {

// The teams that the player meets. They are made from the content, always the same ones, and spread over all leagues.
class RivalLeague {
public:
    explicit RivalLeague(const ServerContent& content);

    const std::vector<SmallPlayerDataStruct>& Teams() const { return m_teams; }
    // None for somebody else's id.
    const SmallPlayerDataStruct* Find(std::string_view id) const;
    // The teams next to that many points, in any order but without those of the last race. One of them is the rival.
    MatchMakingResultStrings FindOpponents(int32_t leaguePoints, size_t amount,
                                           const std::vector<std::string>& previousOpponents, Random& random) const;

private:
    SmallPlayerDataStruct MakeTeam(const ServerContent& content, size_t index) const;

    std::vector<SmallPlayerDataStruct> m_teams;
};

} // namespace torvane
