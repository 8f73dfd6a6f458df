#pragma once
#include "ui/common/OnboardingGuide.h"

namespace torvane {

// What the tutorial's scripts are made of. Messages bear the names of their steps, unless another one is given.
namespace ScriptWords {

// What the manager says until the step is over.
void Say(std::string_view message = {});
// What follows once the player has read it.
void SayAndThen(std::function<void()> then, std::string_view message = {});
void SayAndGoOn(std::string_view message = {});
// With the control that the player is to press.
void AskFor(std::string_view control, std::string_view message = {});
void GoOn();
void GoOnAfter(double seconds);

// Takes the control of that name out of the dark, if the screen has one.
void Lift(std::string_view control, const OnboardingGuide::Light& light = {});
void Lift(SceneObject& control, const OnboardingGuide::Light& light = {});

void Record(const char* event);
// That the player has come to this step.
void RecordStep();

} // namespace ScriptWords

} // namespace torvane
