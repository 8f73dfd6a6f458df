#pragma once
#include "engine/scene/SoundSource.h"

namespace torvane {

// Plays one of several clips, so that a control that is used often doesn't sound the same every time. Controls and
// animations call it.
class RandomClipPlayer : public Component {
public:
    std::vector<std::shared_ptr<const SoundClip>> audioClip;
    bool loop = false;
    MEMBERS(audioClip, loop)
    OPERATIONS(OnDoSomeThing, PlaySound)

    void OnDoSomeThing();
    void PlaySound(int clip);
};

} // namespace torvane
