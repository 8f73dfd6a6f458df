#pragma once
#include "ui/common/OnboardingGuide.h"

namespace torvane {

// What the tutorial's scripts are made of.
namespace ScriptWords {

// The manager's message of that name, until the step is over.
void Say(std::string_view message);
// What follows once the player has read it.
void SayAndThen(std::string_view message, std::function<void()> then);
void SayAndGoOn(std::string_view message);
void GoOn();
void GoOnAfter(double seconds);

// Takes the control of that name out of the dark, if the screen has one.
void Lift(std::string_view control, const OnboardingGuide::Light& light = {});
void Lift(SceneObject& control, const OnboardingGuide::Light& light = {});

void Record(const char* event);

} // namespace ScriptWords

} // namespace torvane
