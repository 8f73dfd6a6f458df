#pragma once
#include "engine/scene/motion/Animator.h"
#include "engine/scene/view/ModelView.h"

namespace torvane {

// The pack that cards come in. Its clips move it: it lands, waits, is torn open, and gives way at every card.
class CardsPack : public Component {
public:
    // Each pack lands anew.
    void OnEnabled() override { packAnim->Play("Landing"); }

    // Each booster has its own; one without keeps the pack's. Until it is ready, the pack would land in the last one's.
    static bool IsTextureReady(const std::string& name);
    void SwapTexture(const std::string& name);
    // It has landed and can be torn open.
    bool FinishBoosterAnimStart = false;

    void StartOpenAnimation();
    void StartTouchAnim() { packAnim->SetTrigger("StartTouchBoosterAnim"); }

    // It hits the ground, which trembles.
    void Land();
    void FinishAnimStart() { FinishBoosterAnimStart = true; }
    OPERATIONS(Land, FinishAnimStart)

    Ref<Animator> packAnim;
    // Closed, open and torn off.
    std::vector<Ref<ModelView>> parts;
    Ref<SceneObject> ground;
    MEMBERS(packAnim, parts, ground)
};

} // namespace torvane
