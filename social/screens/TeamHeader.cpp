/*
 * Shows who a team is: picture, gold border, flag, name, league and level, with the index of its
 * car set apart from them. Clear brings it back to an unknown team, so that nothing of the last
 * one remains while the next is loading.
 */
#include "social/screens/TeamHeader.h"

#include "core/locale/LeagueName.h"
#include "engine/scene/ComponentClass.h"
#include "ui/common/Pictures.h"
#include "ui/common/TeamPicture.h"

namespace torvane {

COMPONENT(TeamHeader)

void TeamHeader::SetProfile(const Team& team) {
    ShowTeamPicture(*avatar, team.isVip, team.pictureId, team.seenPicture);
    goldBorder->SetActive(team.isVip);
    flag->Object().SetActive(true);
    flag->picture = FlagPicture(team.flag);
    teamName->SetText(team.name);
    league->SetKey("TeamCompare.LeagueAndLevel", LeagueName(team.league), team.level);
}

void TeamHeader::SetIndex(const TeamIndex& value) {
    // With a ceiling of 0 the index is left alone, and so stays hidden after Clear.
    if (value.ceiling > 0) index->Init(value.index, value.ceiling);
}

void TeamHeader::Clear() {
    ShowTeamPicture(*avatar, false, "");
    goldBorder->SetActive(false);
    flag->Object().SetActive(false);
    teamName->SetText("");
    league->SetText("");
    index->Object().SetActive(false);
}

} // namespace torvane
