#pragma once
#include "cards/screens/PI.h"
#include "core/kinds/LeagueType.h"
#include "engine/ui/Image.h"
#include "social/rules/TeamFacts.h"

namespace torvane {

// One of two teams above their values: who it is, and how strong its car.
class TeamHeader : public Component {
public:
    struct Team {
        std::string name;
        // The flag's code.
        std::string flag;
        LeagueType league{};
        int32_t level = 0;
        bool isVip = false;
        // The one that the player has just seen of it, or else its own by that id.
        std::shared_ptr<const Picture> picture;
        std::string pictureId;
    };

    void SetProfile(const Team& team);
    // A team without a car has none.
    void SetIndex(const TeamIndex& index);
    void Clear();

    Ref<Image> avatar;
    Ref<SceneObject> goldBorder;
    Ref<Image> flag;
    Ref<Label> teamName;
    Ref<Label> league;
    Ref<PI> index;
    MEMBERS(avatar, goldBorder, flag, teamName, league, index)
};

} // namespace torvane
