/*
 * Presents a finished event and lets the player collect his prize. Open keeps the event and fills
 * in what is known locally while the panel is still transparent; the rankings are then fetched,
 * and only after them does everything come into view. Collecting claims the prize and closes the
 * panel. The event is held in m_event from opening until the panel is disabled, and the steps in
 * between rely on it.
 */
#include "events/screens/racing/WeeklyEventResults.h"

#include "backend/client/LeaderboardsClient.h"
#include "backend/client/MSCallHelper.h"
#include "core/audio/SoundManager.h"
#include "core/scenes/LoadingSign.h"
#include "engine/base/Log.h"
#include "engine/base/ParseNumber.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/DestroyChildren.h"
#include "engine/ui/Motion.h"
#include "events/looks/EventPictures.h"
#include "player/record/UserService.h"
#include "ui/common/ranking/PlaceText.h"

namespace torvane {

COMPONENT(WeeklyEventResults)

void WeeklyEventResults::Open(std::shared_ptr<const RacingEvent> event) {
    // A panel that is already open keeps its event, and an event in which the player has no points
    // isn't shown at all.
    if (Object().IsActive() || event->CurrentPoints() < 1) return;
    m_event = std::move(event);
    Object().SetActive(true);
    // Transparent until ComeIn, so that the places don't appear one after another while the
    // requests run.
    canvasGroup->alpha = 0;
    ShowEvent();
    Forget(QueryLeaderboard());
}

void WeeklyEventResults::OnDisabled() {
    background->picture = nullptr;
    // From here on GiveRewards does nothing, since it asks for an event first.
    m_event = nullptr;
}

void WeeklyEventResults::ShowEvent() {
    background->picture = EventScenery(*m_event);
    const Color color = EventColor(*m_event);
    // Takes the event's colour but keeps the opacity that the rays already have.
    rays->color = color.WithAlpha(rays->color.a);
    title->Show(*m_event);
    dates->SetText(EventDates(*m_event));
    const bool hasPrize = System<RacingEventService>().HasPrize(*m_event);
    buttonText->SetKey(hasPrize ? "ProgressPopup.COLLECT" : "Generic.EXIT");
    button->isInteractable = true;
}

// Without a ranking the prize can be collected all the same.
Task<> WeeklyEventResults::QueryLeaderboard() {
    constexpr int32_t kNeighbours = 4;
    const LoadingSign loading("WeeklyEventResultLoading");
    const std::string board = m_event->LeaderboardId;
    const int64_t id = ParseNumber<int64_t>(System<UserService>().User.PlayerId).value_or(0);
    const auto best = MSCallHelper::SecureRequest(LeaderboardsClient::GetBoard(board, 0, 3));
    const auto own = co_await MSCallHelper::SecureRequest(LeaderboardsClient::GetEntry(board, id));
    const int32_t rank = own ? own->rank : 0;
    // Starts two before the player's rank: 7 asks for four lines from 5. Ranks of 2 or less, and
    // the 0 of a missing entry, start at 0.
    const auto neighbours =
        co_await MSCallHelper::SecureRequest(LeaderboardsClient::GetBoard(board, std::max(rank - 2, 0), kNeighbours));
    const auto first = co_await best;
    // The panel may have been closed during the requests. Its event is gone then, and AddEntries
    // would read it.
    if (!Exists() || !IsActive()) co_return;
    ShowFinalPlace(*finalRank, rank);
    // A failed request counts as an empty list. The panel still comes in, so its button can be
    // reached.
    AddEntries(neighbours.value_or(std::vector<RankEntry>()), first.value_or(std::vector<RankEntry>()));
    ComeIn();
}

void WeeklyEventResults::AddEntries(const std::vector<RankEntry>& neighbours, const std::vector<RankEntry>& best) {
    for (size_t i = 0; i < topPlayers.size(); ++i) {
        // With fewer than three teams in the ranking, the places left over are hidden.
        topPlayers[i]->Object().SetActive(i < best.size());
        if (i >= best.size()) continue;
        topPlayers[i]->SetEntryData(best[i]);
        topPlayers[i]->SetReward(m_event->LeagueReward);
    }
    DestroyChildren(*rows);
    for (const RankEntry& entry : neighbours) {
        auto& line = *Copy(*row, rows.Get()).Get<RacingEventResultEntryUIElement>();
        line.SetEntryData(entry);
        line.SetReward(m_event->LeagueReward);
    }
}

// The place falls in with a blow, then the first three, from the third on.
void WeeklyEventResults::ComeIn() {
    constexpr float kFall = 0.3f;
    constexpr float kPause = 0.15f;
    FadeTo(*canvasGroup, 1, kFall);
    finalRank->Object().SetLocalScale({1.6f, 1.6f, 1});
    ScaleTo(finalRank->Object(), {1, 1, 1}, kFall).SetEase(Ease::InCubic);
    System<SoundManager>().PlaySound("FinalPlace", 0.6f);
    for (size_t i = 0; i < topPlayers.size(); ++i) {
        SceneObject& team = topPlayers[i]->Object();
        // The size is read before it is set to zero, as it is where the growth has to end.
        const Vector3 size = team.LocalPose().scale;
        team.SetLocalScale({0, 0, 1});
        ScaleTo(team, size, kFall)
            .SetDelay(kFall + kPause * static_cast<float>(topPlayers.size() - i))
            .SetEase(Ease::OutBack);
    }
}

void WeeklyEventResults::GiveRewards() {
    if (m_event) Forget(Collect());
}

Task<> WeeklyEventResults::Collect() {
    // Keeps a second press from starting another claim while this one runs; ShowEvent enables the
    // button again.
    button->isInteractable = false;
    const bool isPaid = co_await System<RacingEventService>().ClaimRewardsInEvent(m_event);
    Log::Information(isPaid ? "[WeeklyEventResults] Player successfuly claimed the rewards"
                            : "[WeeklyEventResults] Player failed to claim the rewards");
    // Closes whatever the claim's result, provided the object still exists after the wait.
    if (Exists()) Close();
}

} // namespace torvane
