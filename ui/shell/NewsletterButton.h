#pragma once
#include "engine/scene/SceneObject.h"

namespace torvane {

// Opens the newsletter, and swings while there is one that the player hasn't seen.
class NewsletterButton : public Component {
public:
    void OpenNewsletter();

    void OnEnabled() override { ShowNews(); }

    // Moves, and is marked.
    Ref<SceneObject> envelope;
    Ref<SceneObject> mark;
    MEMBERS(envelope, mark)
    OPERATIONS(OpenNewsletter)

private:
    void ShowNews();
};

} // namespace torvane
