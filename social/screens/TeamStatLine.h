#pragma once
#include "engine/ui/Label.h"

#include <optional>

namespace torvane {

// One value of two teams. The greater one is lit, as far as the numbers that are shown differ.
class TeamStatLine : public Component {
public:
    // The player's value at the left, the other team's at the right.
    void SetLeftScore(double score) { SetScore(m_left, *leftValue, score); }
    void SetRightScore(double score) { SetScore(m_right, *rightValue, score); }
    // Neither is known.
    void Clear();

    Ref<Label> leftValue;
    Ref<Label> rightValue;
    // There while that side is better, and the colour of its number then.
    Ref<SceneObject> leftLight;
    Ref<SceneObject> rightLight;
    Color leftColor;
    Color rightColor;
    Color plainColor;
    // One decimal in place of whole numbers.
    bool isRating = false;
    MEMBERS(leftValue, rightValue, leftLight, rightLight, leftColor, rightColor, plainColor, isRating)

private:
    // In the last digit that is shown.
    using Score = std::optional<int64_t>;

    void SetScore(Score& side, Label& label, double score);
    void ShowBetter();

    Score m_left;
    Score m_right;
};

} // namespace torvane
