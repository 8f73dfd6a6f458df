/*
 * Fills a staff page with the teams of the race model, the available circuits and the teams ranked
 * near the player. The first two are there at once, while the ranking is awaited and its rows come
 * later. A tap on a circuit or a ranked team raises an event and closes the page.
 */
#include "devtools/lobby/LobbyPage.h"

#include "core/content/RacingContent.h"
#include "core/events/EventService.h"
#include "engine/scene/ComponentClass.h"
#include "player/record/UserService.h"
#include "race/entry/rules/RaceRequests.h"
#include "race/model/RaceModel.h"
#include "social/rules/SeasonLeaderboards.h"
#include "social/rules/SocialRequests.h"

namespace torvane {

COMPONENT(LobbyPage)

void LobbyPage::Open() {
    if (!World::Current().Find<LobbyPage>()) Copy(*System<Resources>().Load<Template>("Prefabs/Devtools/Lobby"));
}

void LobbyPage::OnCreated() {
    players->SetItems(System<RaceModel>().Participants);
    for (int i = 0; i < players->Count(); ++i) players->DisplayElement(i, true);
    for (const CircuitVO& circuit : System<RacingContent>().circuits.GetList()) {
        if (circuit.Available != 0) races->Add(circuit);
    }
    races->OnElementClicked.Add(*this, [this](const RaceSelectUIList::Element& race) {
        // The row is read before Close destroys the page that it belongs to.
        EventService::Raise(OnRaceWanted{{.circuitId = race.Data().Id}});
        Close();
    });
    matches->OnElementClicked.Add(*this, [this](const PendingMatchUIList::Element& match) {
        EventService::Raise(OnTeamCompareWanted{.teamId = match.Data().opponent.PlayerId});
        Close();
    });
    Forget(ListMatches());
}

Task<> LobbyPage::ListMatches() {
    constexpr size_t kNear = 5;
    const auto page = co_await SeasonLeaderboards::QueryMyRank(LeaderboardType::World);
    // The page may have been closed during the wait, so nothing of it is touched before this
    // check.
    if (!Exists() || !page) co_return;
    const auto own = std::ranges::find(*page, System<UserService>().User.PlayerId, &LeaderBoardEntry::PlayerId);
    if (own == page->end()) co_return;
    const size_t place = static_cast<size_t>(own - page->begin());
    // Up to five places on either side, cut at the ends: place 2 of 20 gives 0 to 7. Taking the
    // smaller number away keeps the unsigned index from going below zero.
    for (size_t i = place - std::min(place, kNear); i < std::min(page->size(), place + kNear + 1); ++i) {
        if (i != place) matches->Add({(*page)[i], (*page)[i].Pts - own->Pts});
    }
}

} // namespace torvane
