#include "onboarding/screens/ScriptWords.h"

#include "analytics/AnalyticsService.h"
#include "engine/scene/World.h"
#include "player/record/UserService.h"

namespace torvane {

void ScriptWords::Say(std::string_view message) { System<OnboardingGuide>().ShowMessage(message); }

void ScriptWords::SayAndThen(std::string_view message, std::function<void()> then) {
    // It also ends when something else has led on, and the next step isn't its business.
    const auto closed = [step = System<UserService>().User.TutoState, then = std::move(then)] {
        if (System<UserService>().User.TutoState == step) then();
    };
    if (!System<OnboardingGuide>().ShowMessage(message, {}, closed)) closed();
}

void ScriptWords::SayAndGoOn(std::string_view message) { SayAndThen(message, GoOn); }

void ScriptWords::GoOn() { System<UserService>().IncrementTutorialStep(); }

void ScriptWords::GoOnAfter(double seconds) { System<UserService>().DelayedIncrementTutorialStep(seconds); }

void ScriptWords::Lift(std::string_view control, const OnboardingGuide::Light& light) {
    if (SceneObject* object = World::Current().FindObject(control)) Lift(*object, light);
}

void ScriptWords::Lift(SceneObject& control, const OnboardingGuide::Light& light) {
    System<OnboardingGuide>().Lift(control, light);
}

void ScriptWords::Record(const char* event) { System<AnalyticsService>().RecordEvent(event); }

} // namespace torvane
