#pragma once
#include "backend/client/MatchMakingMicroserviceClient.h"
#include "engine/scene/Task.h"
#include "race/model/OpponentTeams.h"
#include "race/model/RaceTicket.h"

namespace torvane {

// One of the two ends every search that isn't cancelled.
struct OnOpponentsFoundBackend {
    std::string rivalId;
};
struct OnOpponentSearchFailed {};

// Looks for the teams that the player races against. They stand behind his own in RaceModel's participants when they
// are found; one of them is his rival.
class OpponentSearch : public Tracked {
public:
    static constexpr int kOpponents = 6;

    // Real players' teams near his strength, with the cars of that race.
    void FindOpponents(const RaceTicket& race);
    // Those that the tutorial prepares for its first, second or third race, counted from 0. Without a backend they are
    // made up.
    void FindTutorialOpponents(int race);
    // Nobody hears of it any more, and the race stays as it is.
    void Cancel() { ++m_search; }

private:
    using Call = ServerCall<MatchMakingResultStrings>;
    struct Field {
        std::vector<RacePlayer> teams;
        size_t rival = 0;
    };

    Task<> Run(Call call, OpponentTeams teams, bool isDaily);
    Task<Field> Find(int search, Call call, OpponentTeams teams) const;

    // Of the last one that was begun: an answer for an earlier one is dropped.
    int m_search = 0;
};

} // namespace torvane
