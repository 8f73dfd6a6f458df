#pragma once
#include "engine/scene/Component.h"

#include <string>

namespace torvane {

// Plays one of several clips that are alike, so that a control that is used often doesn't sound the same every time.
// Buttons, toggles and sliders with one sound by it alone; animations and code call it.
class RandomClipPlayer : public Component {
public:
    // The clips are Sounds/Random/<audioClip>_1 and so on.
    std::string audioClip;
    int numClips = 3;
    // Until it is switched off.
    bool loop = false;
    MEMBERS(audioClip, numClips, loop)
    OPERATIONS(OnDoSomeThing, PlaySound)

    void OnDoSomeThing();
    // Counted from 0.
    void PlaySound(int clip);

    void OnStarted() override;
    void OnDisabled() override;

private:
    std::string m_looping;
};

} // namespace torvane
