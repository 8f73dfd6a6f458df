#pragma once
#include "engine/ui/Label.h"

namespace torvane {

// The manager's face with a few words, beside the control that they are about. Its tail points there wherever that
// moves, and it stays on the screen.
class OnboardingBubble : public Component {
public:
    enum class Side { Above, Below, Left, Right };

    // Until the control is out of sight.
    void PointTowards(const SceneObject& target, Side side, std::string words);
    // With the same words.
    void TurnTo(const SceneObject& target);
    // In the middle, at that share of the screen's height.
    void Say(std::string words, float height);
    void OnLateFrame() override;

    Ref<Rectangle> tail;
    Ref<Label> text;
    // Units from the screen's lower edge that it leaves free beside a control.
    float lowest = 0;
    MEMBERS(tail, text, lowest)

private:
    void Write(std::string words);
    void Follow();

    Ref<Rectangle> m_target;
    Side m_side = Side::Above;
    bool m_isPointing = false;
};

} // namespace torvane
