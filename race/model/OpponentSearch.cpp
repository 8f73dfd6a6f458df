/*
 * Fills the places behind the player's team, from the backend or with made-up teams. Run leads a
 * search: Find asks for the Ids and then for each team's data, VaryLiveries works on the finished
 * field, and TakeIn puts it into RaceModel before the event is raised. Until then the participants
 * are untouched, so a search that fails while asking leaves them as they were. m_search ties it
 * together: each search keeps its own number and gives up after a wait if another one has become
 * current.
 */
#include "race/model/OpponentSearch.h"

#include "backend/client/BackendContentService.h"
#include "backend/client/MSCallHelper.h"
#include "core/events/EventService.h"
#include "engine/base/Contains.h"
#include "engine/scene/Failure.h"
#include "player/races/RaceMemory.h"
#include "player/record/UserService.h"
#include "race/model/FakeOpponents.h"
#include "race/model/RaceModel.h"

namespace torvane {
namespace {

using MatchMaking = MatchMakingMicroserviceClient;

// The player counts as well, though he isn't in the list of opponents.
bool HasTeam(const std::vector<RacePlayer>& teams, const std::string& id) {
    return id == System<PlayerModel>().Id || Contains(teams, id, &RacePlayer::Id);
}

// Nobody meets himself, or another one twice.
std::vector<std::string> ChooseTeams(const std::vector<std::string>& found) {
    // For player 7, the Ids 12, 12, 7, 13 become 12, 13. Find fills the places that are left over.
    std::vector<std::string> ids;
    for (const std::string& id : found) {
        const bool isKnown = id == System<PlayerModel>().Id || Contains(ids, id);
        if (!isKnown && ids.size() < OpponentSearch::kOpponents) ids.push_back(id);
    }
    return ids;
}

// Draws again until the Id is free, since teams are told apart by it.
RacePlayer MakeGuest(const OpponentTeams& maker, const std::vector<RacePlayer>& others) {
    RacePlayer guest = maker.MakeGuest();
    while (HasTeam(others, guest.Id)) guest = maker.MakeGuest();
    return guest;
}

void TakeIn(std::vector<RacePlayer> opponents, const std::string& rivalId) {
    std::vector<RacePlayer>& participants = System<RaceModel>().Participants;
    PlayerModel& player = System<PlayerModel>();
    // Keeps the player's own team, which must be the first, and drops the opponents of an earlier
    // search.
    participants.resize(1);
    for (RacePlayer& team : opponents) {
        // With one team there, the next gets 2 and 3.
        const int first = 2 * static_cast<int>(participants.size());
        team.Positions = {first, first + 1};
        team.Type = team.Id == rivalId ? RacePlayer::PlayerType::Real : RacePlayer::PlayerType::AI;
        if (team.Id == rivalId) player.OpponentName = team.Name;
        participants.push_back(std::move(team));
    }
    player.OpponentId = rivalId;
}

} // namespace

void OpponentSearch::FindOpponents(const RaceTicket& race) {
    OpponentTeams teams(race.category, race.carId.value_or(0), World::Current().random);
    if (race.isForCategory) teams.AgreeOnCar();
    Forget(Run(MatchMaking::GetMatchMakingOpponents(kOpponents, race.IsDaily()), std::move(teams), race.IsDaily()));
}

void OpponentSearch::FindTutorialOpponents(int race) {
    if (!System<BackendContentService>().OfflineMode) {
        Forget(Run(MatchMaking::GetTutoMatchMakingOpponents(std::to_string(race)),
                   OpponentTeams(0, 0, World::Current().random), false));
        return;
    }
    // A search that is still running would otherwise replace these teams when its answer comes.
    Cancel();
    PlayerModel& player = System<PlayerModel>();
    AddFakeOpponents(System<RaceModel>().Participants, player, System<RacingContent>(), World::Current().random);
    EventService::Raise(OnOpponentsFoundBackend{player.OpponentId});
}

Task<> OpponentSearch::Run(Call call, OpponentTeams teams, bool isDaily) {
    const int search = ++m_search;
    std::string rivalId;
    try {
        Field found = co_await Find(search, std::move(call), std::move(teams));
        // No event here: whoever cancelled or began anew doesn't wait for this one.
        if (search != m_search) co_return;
        // Taken from the finished field and not from the backend's answer, as a guest may stand in
        // the rival's place. It is copied before the teams are moved away.
        rivalId = found.teams.at(found.rival).Id;
        VaryLiveries(found.teams, rivalId, isDaily, World::Current().random);
        TakeIn(std::move(found.teams), rivalId);
    } catch (...) {
        if (search != m_search) co_return;
        LogFailure("The search for opponents", std::current_exception());
        rivalId.clear();
    }
    // Outside the try, so that an exception from a listener can't turn a field that was found into
    // a failed search.
    if (rivalId.empty()) {
        EventService::Raise(OnOpponentSearchFailed{});
    } else {
        EventService::Raise(OnOpponentsFoundBackend{rivalId});
    }
}

// All are asked at once. Who doesn't answer, or can't race, leaves his place to a guest.
Task<OpponentSearch::Field> OpponentSearch::Find(int search, Call call, OpponentTeams teams) const {
    const auto found = co_await MSCallHelper::SecureRequest(std::move(call));
    if (!found) throw std::runtime_error("Nobody answers");
    const std::vector<std::string> ids = ChooseTeams(found->opponentsId);
    std::vector<Task<std::optional<SmallPlayerDataStruct>>> answers;
    for (const std::string& id : ids) {
        answers.push_back(MSCallHelper::SecureRequest(MatchMaking::FindMatchmakePlayerData(id)));
    }
    Field field;
    // Goes through all the places, not just the Ids, so the field is full even if nobody was
    // found.
    for (size_t i = 0; i < kOpponents; ++i) {
        std::optional<SmallPlayerDataStruct> data;
        if (i < ids.size()) data = co_await answers[i];
        // After a restart there isn't even a catalogue to make teams from.
        if (search != m_search) co_return field;
        std::optional<RacePlayer> team;
        // Looks at the Id in the answer, which may differ from the one that was asked for.
        if (data && !HasTeam(field.teams, data->PlayerId)) Guarded(ids[i], [&] { team = teams.Make(*data); });
        field.teams.push_back(team ? std::move(*team) : MakeGuest(teams, field.teams));
        // Marks the place, whoever stands in it now. If the rival isn't among the Ids, this stays
        // 0 and the first team becomes the rival.
        if (i < ids.size() && ids[i] == found->rivalId) field.rival = i;
    }
    Log::Information(Format("Matchmaking done : requested {0} got {1}", kOpponents, ids.size()));
    // The backend has noted it too: nobody comes twice in a row.
    System<UserService>().Part<RaceMemory>().PreviousOpponents = found->opponentsId;
    co_return field;
}

} // namespace torvane
