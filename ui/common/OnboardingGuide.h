#pragma once
#include "engine/scene/SceneObject.h"
#include "engine/scene/System.h"
#include "onboarding/rules/PostTutorialManager.h"

#include <functional>

namespace torvane {

// How screens let the player be guided, without seeing who does it: the tutorial provides its own guide. This one
// guides nobody, so that callers simply go on.
class OnboardingGuide {
public:
    // How a control is lifted out of the dark.
    struct Light {
        bool hasFrame = true;
        // That taps, beside the frame.
        bool hasHand = true;
        bool blinks = false;
        // Darkens the rest of the screen and catches its touches.
        bool isAlone = true;
    };

    virtual ~OnboardingGuide() = default;

    virtual void Lift(SceneObject& /*control*/, const Light& /*light*/) {}
    // Puts one control back, or all.
    virtual void PutBack(SceneObject& /*control*/) {}
    virtual void PutBackAll() {}
    virtual bool IsLifting() const { return false; }
    // A few words below a control, until that is out of sight or the overlay closes.
    virtual void ShowHint(const SceneObject& /*control*/, std::string /*words*/) {}
    // Hands show what to do, until the overlay closes: they push the picture away as long as `hint`, which speaks of
    // it, is in sight, or take a card to its slot.
    virtual void ShowPinch(const SceneObject& /*hint*/) {}
    virtual void ShowCarry(const SceneObject& /*card*/, const SceneObject& /*slot*/) {}
    // Ends the darkness with all that is lifted.
    virtual void CloseOverlay() {}

    // Shows the message of that name; `text` replaces its own unless it is empty. False when nobody shows it: then
    // `closed` is never called, and the caller pauses nothing and marks nothing as seen.
    virtual bool ShowMessage(std::string_view /*name*/, std::string /*text*/ = {},
                             std::function<void()> /*closed*/ = {}) {
        return false;
    }
    // Ends the open message for good, also while it is being typed.
    virtual void CloseMessage() {}
    virtual bool IsSpeaking() const { return false; }
    // Takes it out of sight, while what follows it still waits for its end.
    virtual void HideMessage() {}

    // The moment for one of the tips in the races after the tutorial; `driver` is a slot of the player, -1 for none.
    virtual void HandleStep(PostTutorialManager::PostTutoStep /*step*/, int /*driver*/ = -1) {}
    // The player has done what it speaks of.
    virtual void FinishStep(PostTutorialManager::PostTutoStep /*step*/) {}
};

} // namespace torvane
