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
        std::string pictureId;
        // Stands there until its own has come.
        std::shared_ptr<const Picture> seenPicture;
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
