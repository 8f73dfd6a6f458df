#pragma once
#include "engine/scene/motion/Animator.h"
#include "engine/ui/Icon.h"
#include "engine/ui/Image.h"
#include "race/entry/rules/RaceIncome.h"
#include "ui/common/widgets/NumberIncreaseAnimation.h"

namespace torvane {

// What one sponsor pays: for the race's points, and for his objective. Without a sponsor it says why there is none.
class SponsorReward : public Component {
public:
    void ShowSponsor(const SponsorGain& gain, int racePoints);
    // `slot` counts from 0.
    void SetEmptySponsor(int slot);
    // Nobody sponsors the player at all: the first row tells it for all.
    void SetNoMarketing(int slot);
    void PlaySponsorAnimation() { RowAnimator().Play("RewardAnim"); }
    // The amount of line 1 or 2 counts up.
    void IncreaseAnim(int missionNum);

    // Of a row with a sponsor, and of one without.
    Ref<SceneObject> plainBackground;
    Ref<SceneObject> borderBackground;
    Ref<SceneObject> sponsorParent;
    Ref<Image> sponsorImage;
    Ref<Label> noSponsorText;
    Ref<Label> mission1Text;
    Ref<NumberIncreaseAnimation> mission1Number;
    Ref<Label> mission2Text;
    Ref<NumberIncreaseAnimation> mission2Number;
    // Says with its stripe whether the objective was met.
    Ref<Icon> objectiveCompleteImage;
    Ref<Image> objectiveStripe;
    // Of all that is paid for, and of what isn't.
    Color objectiveCompletedColor;
    Color objectiveFailedColor;
    // Points and objective, points alone, nothing.
    std::vector<std::shared_ptr<const AnimatorStates>> controllers;
    MEMBERS(plainBackground, borderBackground, sponsorParent, sponsorImage, noSponsorText, mission1Text, mission1Number,
            mission2Text, mission2Number, objectiveCompleteImage, objectiveStripe, objectiveCompletedColor,
            objectiveFailedColor, controllers)
    OPERATIONS(IncreaseAnim)

private:
    // It stands on the row, around what the sponsor pays.
    Animator& RowAnimator() const { return *Object().GetAbove<Animator>(); }
    void ShowPoints(const SponsorGain& gain, int racePoints);
    void ShowObjective(const SponsorGain& gain);
    void ShowEmpty(bool isEmpty);
};

} // namespace torvane
