#pragma once
#include "engine/scene/motion/Animator.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "race/model/RaceOutcome.h"
#include "ui/common/lists/BaseList.h"

namespace torvane {

// A car's line in the race's result.
class RaceResultEntryUIListElement : public BaseListElement<RaceResultEntry> {
public:
    void UpdateElement() override;
    void ShowBonusPoint(const BestLapData* bestLap);
    // Brings the line in after so many seconds.
    void PlayAnimation(double delay);
    // For the tutorial.
    void HighlightTuto();

    Ref<Label> driverPosition;
    Ref<Image> carPicture;
    Ref<Label> driverName;
    Ref<Label> totalLapTime;
    Ref<Label> points;
    Ref<Label> bonusPoints;
    // In the order of their fitting, as many as there is room for.
    std::vector<Ref<Graphic>> tyres;
    std::vector<Ref<Label>> tyreLetters;
    // Behind the cars of the duel.
    Ref<Image> team;
    Ref<Image> side;
    Color playerColor;
    // Of the place on the ground of such a row.
    Color markedPlaceColor;
    Color opponentColor;
    Ref<Rectangle> flare;
    Ref<SceneObject> highlight;
    Ref<Animator> animator;
    MEMBERS(driverPosition, carPicture, driverName, totalLapTime, points, bonusPoints, tyres, tyreLetters, team, side,
            playerColor, markedPlaceColor, opponentColor, flare, highlight, animator)

private:
    void ShowTyres();
    void MarkTeam(Color color);
};

class RaceResultEntryUIList : public BaseList<RaceResultEntry> {
public:
    // In place of the race before.
    void Show(const RaceOutcome& race);
};

} // namespace torvane
