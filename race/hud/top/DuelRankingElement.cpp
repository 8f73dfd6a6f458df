/*
 * Fills one team's badge in the duel, where a tap swaps the name for the places of its cars.
 */
#include "race/hud/top/DuelRankingElement.h"

#include "engine/scene/ComponentClass.h"
#include "garage/cars/CarResourcesLoader.h"
#include "ui/common/Pictures.h"

namespace torvane {

COMPONENT(DuelRankingElement)

void DuelRankingElement::OnCreated() {
    // The name's own active flag is the only state: while it is on, a tap asks for the places.
    Object().Get<Button>()->AddListener(*this, [this] { ShowDetails(teamName->Object().IsSelfActive()); });
}

void DuelRankingElement::ShowDetails(bool shouldShow) const {
    teamName->Object().SetActive(!shouldShow);
    carRanks->Object().SetActive(shouldShow);
}

void DuelRankingElement::SetLook(std::string_view country, int livery) const {
    flag->picture = FlagPicture(country);
    car->picture = CarResourcesLoader::GetSpriteById(CarSpriteType::ThreeQuarter, livery);
}

void DuelRankingElement::SetInfo(const TeamInfo& team) const {
    std::string ranks = "P" + std::to_string(team.firstCarPosition);
    // A second place of -1 means there is none: 3 and 7 give "P3  P7", 3 and -1 just "P3".
    if (team.secondCarPosition != -1) ranks += "  P" + std::to_string(team.secondCarPosition);
    if (carRanks->text != ranks) carRanks->SetText(std::move(ranks));
    // The name changes colour with the lead, so this follows even when the text stays.
    carRanks->color = teamName->color;
}

} // namespace torvane
