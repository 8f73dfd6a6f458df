#pragma once
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

namespace torvane {

// A team in a duel.
class TeamBlock : public Component {
public:
    void Show(const std::string& name, std::string_view country, int leaguePoints, bool isVip,
              std::shared_ptr<const Picture> picture);

    Ref<Label> teamName;
    Ref<Image> flag;
    Ref<Label> points;
    Ref<Image> face;
    // Around the picture of players with a subscription.
    Ref<SceneObject> goldBorder;
    // Lies on their names.
    Color vipColor;
    MEMBERS(teamName, flag, points, face, goldBorder, vipColor)
};

} // namespace torvane
