#pragma once
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

namespace torvane {

class Configuration;

// How a team looks in every ranking: the player's own row is lime and those of his friends are green; members of the
// club have gold. A tap on another team's row sets the player's beside it.
class RankRow : public Component {
public:
    struct Team {
        std::string playerId;
        std::string name;
        // The flag's code.
        std::string flag;
        bool isVip = false;
        // The place has earned it a reward.
        bool isRewarded = false;
    };

    void Show(Team team);
    const std::string& PlayerId() const { return m_playerId; }
    bool IsOwn() const;

    void OnCreated() override;

    // The grounds are left out where the top player has one of his own.
    Ref<Image> background;
    // In place of it on the player's row.
    Ref<Image> ownBackground;
    Ref<SceneObject> rankBackground;
    Ref<Image> avatar;
    Ref<SceneObject> goldBorder;
    Ref<Image> flag;
    Ref<Label> teamName;
    Ref<Button> compareButton;
    // Dark on the player's row; those of the second kind are less important on all others.
    std::vector<Ref<Graphic>> texts;
    std::vector<Ref<Graphic>> details;
    // Those that are gold for members of the club.
    std::vector<Ref<Label>> goldTexts;
    Color textColor;
    Color detailColor;
    Color ownTextColor;
    Color vipColor;
    MEMBERS(background, ownBackground, rankBackground, avatar, goldBorder, flag, teamName, compareButton, texts,
            details, goldTexts, textColor, detailColor, ownTextColor, vipColor)

private:
    void ShowGround(const Configuration& look, bool isOwn, bool isRewarded);

    std::string m_playerId;
};

} // namespace torvane
