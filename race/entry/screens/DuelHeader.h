#pragma once
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "race/entry/rules/RaceSettlement.h"
#include "ui/common/widgets/NumberIncreaseAnimation.h"

namespace torvane {

// The points of both teams. The loser's side is dim.
class DuelHeader : public Component {
public:
    void SetupVersusInfo(const RaceOutcome& race, const RaceGains& gains);

    Ref<CanvasGroup> player;
    Ref<Image> playerPicture;
    // Around the picture of players with a subscription.
    Ref<SceneObject> playerGoldBorder;
    Ref<Label> playerName;
    Ref<Image> playerFlag;
    Ref<NumberIncreaseAnimation> playerPoints;
    Ref<CanvasGroup> rival;
    Ref<Image> rivalPicture;
    Ref<SceneObject> rivalGoldBorder;
    Ref<Label> rivalName;
    Ref<Image> rivalFlag;
    Ref<NumberIncreaseAnimation> rivalPoints;
    // Sets both teams beside each other. Small beside a player who has lost.
    Ref<Button> compare;
    // Lies on their names.
    Color vipColor;
    MEMBERS(player, playerPicture, playerGoldBorder, playerName, playerFlag, playerPoints, rival, rivalPicture,
            rivalGoldBorder, rivalName, rivalFlag, rivalPoints, compare, vipColor)

private:
    void ShowCompare(const RaceOutcome& race, bool isWon);
    void Count(NumberIncreaseAnimation& points, int target);
};

} // namespace torvane
