#pragma once
#include "engine/scene/view/ModelView.h"

namespace torvane {

// Lets the model beside it rise from the ground along an edge of light, or go the same way. One that is switched off
// meanwhile has risen, or gone.
class BuildingSwitcher : public Component {
public:
    struct Transition {
        bool makeVisible = true;
        float duration = 1;
        // From -1000 to 1000 the edge rises over the height.
        float startValue = -1000;
        float endValue = 1000;
        float height = 0;
    };
    void PlayTransition(const Transition& transition);
    bool IsPlaying() const { return m_isPlaying; }
    void End();

    void OnFrame() override;
    void OnDisabled() override { End(); }

private:
    ModelView& View() const { return *Object().Get<ModelView>(); }
    void SetEdge(float value);

    Transition m_transition;
    float m_elapsed = 0;
    bool m_isPlaying = false;
};

} // namespace torvane
