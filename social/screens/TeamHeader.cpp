#include "social/screens/TeamHeader.h"

#include "core/config/Configuration.h"
#include "core/locale/LocalizationHelpers.h"
#include "engine/scene/ComponentClass.h"
#include "ui/common/Pictures.h"

namespace torvane {

COMPONENT(TeamHeader)

void TeamHeader::SetProfile(const Team& team) {
    avatar->picture = team.picture ? team.picture : System<Configuration>().GetPlayerPicture(team.isVip);
    goldBorder->SetActive(team.isVip);
    flag->Object().SetActive(true);
    flag->picture = FlagPicture(team.flag);
    teamName->SetText(team.name);
    const std::string leagueName = "LeagueName." + std::to_string(static_cast<int>(team.league) - 1);
    league->SetKey("TeamCompare.LeagueAndLevel", LocalizationHelpers::Localize(leagueName), team.level);
}

void TeamHeader::SetIndex(const TeamIndex& value) {
    if (value.ceiling > 0) index->Init(value.index, value.ceiling);
}

void TeamHeader::Clear() {
    avatar->picture = System<Configuration>().GetPlayerPicture(false);
    goldBorder->SetActive(false);
    flag->Object().SetActive(false);
    teamName->SetText("");
    league->SetText("");
    index->Object().SetActive(false);
}

} // namespace torvane
