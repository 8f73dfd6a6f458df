/*
 * Shows the season that ActivitiesService holds as the current one, with its dates, its colour and
 * its best teams. Init fills in what is known at once and clears the board, then starts
 * QueryLeaderboard without waiting for it. Without an account or an answer the board simply stays
 * empty.
 */
#include "progression/screens/season/SeasonEndingVisual.h"

#include "backend/client/BackendClient.h"
#include "backend/client/MSCallHelper.h"
#include "backend/client/PlayerDataMicroserviceClient.h"
#include "core/content/Season.h"
#include "engine/scene/ComponentClass.h"
#include "player/time/ActivitiesService.h"
#include "player/time/TimeService.h"

namespace torvane {

COMPONENT(SeasonEndingVisual)

namespace {

// The backend's answer is a list of teams, and each team is a list of these pairs.
struct Stat {
    std::string name;
    std::string value;
    MEMBERS(name, value)
};

} // namespace

void SeasonEndingVisual::Init() {
    constexpr float kRays = 0.25f;
    const SeasonData& season = System<ActivitiesService>().CurrentSeasonData;
    seasonTimer->SetText(System<TimeService>().GetEventDates(season.StartDate, season.EndDate));
    title->SetKey("Season.Completed", season.LocalizedName());
    mainImage->picture = System<Resources>().Find<Picture>(System<Season>().headerPicture);
    sunShine->color = season.Color;
    // Has to follow the line above, which overwrites the alpha as well.
    sunShine->color.a = kRays;
    best->AddEntries({});
    Forget(QueryLeaderboard());
}

Task<> SeasonEndingVisual::QueryLeaderboard() {
    // Without an account nobody is ranked.
    if (System<BackendClient>().PlayerId() == 0) co_return;
    const int32_t season = System<ActivitiesService>().CurrentSeasonData.Id;
    const auto answer =
        co_await MSCallHelper::SecureRequest(PlayerDataMicroserviceClient::GetLeaderboardRankEndSeasonFromBmb(season));
    // The popup may have been closed during the wait, so this is asked before any member is
    // touched.
    if (!Exists() || !answer || answer->IsNull()) co_return;
    SeasonBest::Entries entries;
    for (const auto& stats : FromJson<std::vector<std::vector<Stat>>>(*answer)) {
        std::map<std::string, std::string> named;
        for (const Stat& stat : stats) named[stat.name] = stat.value;
        // The rank is the place in the answer: the first team finds entries empty and gets 1. The
        // order in which the teams come therefore matters.
        entries.push_back(SeasonBest::MakeEntry(static_cast<int32_t>(entries.size()) + 1, named));
    }
    best->AddEntries(entries);
}

} // namespace torvane
