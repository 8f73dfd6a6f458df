/*
 * Fills one row of a ranking that has ended. RankRow shows the team itself, while this adds the
 * place, the points and, for a top player, his car, which is asked of the backend and appears
 * later.
 */
#include "progression/screens/season/SeasonRewardsEntryUIElement.h"

#include "backend/client/MSCallHelper.h"
#include "backend/client/PlayerDataMicroserviceClient.h"
#include "core/locale/LocalizationHelpers.h"
#include "engine/scene/ComponentClass.h"
#include "garage/cars/CarResourcesLoader.h"
#include "ui/common/ranking/PlaceText.h"

namespace torvane {

COMPONENT(SeasonRewardsEntryUIElement, "RankRow")

void SeasonRewardsEntryUIElement::BuildLeaderBoardEntryUIElement(const SeasonRewardsLeaderboardEntry& entry,
                                                                 bool showCompareButton) {
    RankRow& row = *Object().Get<RankRow>();
    row.Show({entry.UserID, entry.UserName, entry.FlagID, entry.HasPurchasedVipSubsciption, true});
    // Comes after Show, and only ever hides: passing true leaves the button as RankRow has set it.
    if (!showCompareButton) row.compareButton->Object().SetActive(false);
    ShowPlace(*position, entry.Rank);
    points->SetText(LocalizationHelpers::GetNumberFormated(int64_t{entry.Points}));
    if (entry.IsTopPlayer) Forget(ShowCar(entry.UserID));
}

// Takes the id by value, since the coroutine outlives the entry that it came from.
Task<> SeasonRewardsEntryUIElement::ShowCar(std::string teamId) {
    // Hidden during the wait, so that a row used again doesn't show the car of its last team.
    playerCar->Object().SetActive(false);
    const auto team = co_await MSCallHelper::SecureRequest(PlayerDataMicroserviceClient::GetPlayerPublicData(teamId));
    // The row may meanwhile show another team; an answer that no longer fits it is dropped.
    if (!Exists() || !team || Object().Get<RankRow>()->PlayerId() != teamId) co_return;
    playerCar->picture = CarResourcesLoader::GetSpriteById(CarSpriteType::ThreeQuarter, team->CurrentLivery);
    playerCar->Object().SetActive(true);
}

} // namespace torvane
