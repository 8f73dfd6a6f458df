/*
 * Fills the rows of the lobby's three lists from the data of each row: teams of a race, teams
 * waiting for an opponent, and circuits. UpdateElement writes the data into labels and pictures,
 * while for teams DisplayElement and HideElement fade the whole row by its CanvasGroup.
 */
#include "devtools/lobby/LobbyLists.h"

#include "core/content/RacingContent.h"
#include "engine/base/EnumNames.h"
#include "engine/base/Format.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/Motion.h"
#include "garage/cars/CarResourcesLoader.h"
#include "player/record/UserService.h"
#include "ui/common/Pictures.h"

namespace torvane {

COMPONENT(PlayerEntryUIElement, "CanvasGroup")
COMPONENT(PlayerEntryUIList)
COMPONENT(PendingMatchUIElement)
COMPONENT(PendingMatchUIList)
COMPONENT(RaceSelectUIElement)
COMPONENT(RaceSelectUIList)

void PlayerEntryUIElement::UpdateElement() {
    const RacePlayer& team = Data();
    // The player's own team is also of type Real, so it is told apart by id first, or it would
    // take the rival's colour.
    const bool isOwn = team.Id == System<UserService>().User.PlayerId;
    const bool isRival = team.Type == RacePlayer::PlayerType::Real && !isOwn;
    const Color color = isOwn ? playerColor : isRival ? rivalColor : opponentColor;
    border->color = color;
    for (Label* text : Object().GetAllBelow<Label>(SceneObject::Including::Inactive)) text->color = color;
    position->SetText(std::to_string(team.index + 1));
    teamName->SetText(team.Name);
    kind->SetText(std::string(EnumName(team.Type)));
    level->SetText(std::to_string(team.Level));
    league->SetText(std::to_string(team.League));
    leaguePoints->SetText(std::to_string(team.LeaguePoints));
    logo->picture = team.Cars.empty() ? nullptr : CarResourcesLoader::GetLogo(team.Cars.front().CarId);
    carSeparator->Object().SetActive(team.Positions.size() > 1);
    // Goes by the labels, not by the cars: labels without a car are emptied, and cars beyond the
    // last label aren't shown. Each position label needs a prefix at the same index.
    for (size_t i = 0; i < carPositions.size(); ++i) {
        const bool isThere = i < team.Positions.size();
        carPrefixes[i]->Object().SetActive(isThere);
        carPositions[i]->SetText(isThere ? std::to_string(team.Positions[i] + 1) : "");
    }
}

void PlayerEntryUIElement::DisplayElement() {
    constexpr float kBetween = 0.1f;
    auto& group = *Object().Get<CanvasGroup>();
    group.alpha = 0;
    // The wait grows with the index, so rows appear in turn: index 0 starts after 0.1 s, index 4
    // after 0.5 s.
    FadeTo(group, 1, 2).SetDelay(kBetween * static_cast<float>(Data().index + 1));
}

void PlayerEntryUIElement::HideElement() { FadeTo(*Object().Get<CanvasGroup>(), 0, 2); }

void PendingMatchUIElement::UpdateElement() {
    const auto& [opponent, difference] = Data();
    flag->picture = FlagPicture(opponent.Country);
    opponentName->SetText(opponent.TeamName);
    country->SetText(opponent.Country);
    opponentId->SetText(opponent.PlayerId);
    // Only a positive difference needs its sign added: 12 becomes +12, while -12 brings its own
    // and 0 stays 0.
    skillDiff->SetText(Format("{0}{1}", difference > 0 ? "+" : "", difference));
    Interactable = true;
}

void RaceSelectUIElement::UpdateElement() {
    flag->picture = FlagPicture(Data().Detail.Location);
    circuitName->SetText(Data().Detail.Name);
    raceType->SetKey(Data().IsSprint() ? "RaceStart.SprintShort" : "RaceStart.EnduranceShort");
    Interactable = true;
}

} // namespace torvane
