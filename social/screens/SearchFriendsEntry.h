#pragma once
#include "backend/client/records/Friend.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

namespace torvane {

// What a found team's document tells of it.
struct FoundTeam {
    std::string PlayerId;
    std::string Name;
    int32_t Level = 0;
    int32_t LeaguePoints = 0;
    std::string SelectedFlag;
    bool HasPurchasedVipSubscription = false;
    MEMBERS(PlayerId, Name, Level, LeaguePoints, SelectedFlag, HasPurchasedVipSubscription)
};

// A team that was found by its name. A tap asks it to be a friend, unless it is one or thinks about it.
class SearchFriendsEntry : public Component {
public:
    void SetData(const FoundTeam& team);
    // Friends have changed.
    void Refresh();
    void AskTeam();
    OPERATIONS(AskTeam)

    Ref<Image> background;
    Ref<Image> avatar;
    Ref<SceneObject> goldBorder;
    Ref<Image> flag;
    Ref<Label> teamName;
    Ref<Label> level;
    Ref<Image> league;
    Ref<Button> button;
    // Beside a team that can be asked, one that thinks about it, and a friend.
    Ref<SceneObject> askMark;
    Ref<SceneObject> askedMark;
    Ref<SceneObject> friendMark;
    MEMBERS(background, avatar, goldBorder, flag, teamName, level, league, button, askMark, askedMark, friendMark)

private:
    Friend m_team;
    int32_t m_level = 0;
};

} // namespace torvane
