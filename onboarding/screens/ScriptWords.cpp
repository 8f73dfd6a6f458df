/*
 * Puts the tutorial's scripts in touch with the guide, the player's record and the analytics. A
 * message without a name takes that of the step the player is on at the moment of the call, so the
 * same call means another message once the step has changed. SayAndThen ties what follows to the
 * end of a message.
 */
#include "onboarding/screens/ScriptWords.h"

#include "analytics/AnalyticsService.h"
#include "engine/base/EnumNames.h"
#include "engine/base/Format.h"
#include "engine/scene/World.h"
#include "player/record/UserService.h"

namespace torvane {
namespace {

TutorialState Step() { return System<UserService>().User.TutoState; }

std::string_view NameOf(std::string_view message) { return message.empty() ? EnumName(Step()) : message; }

} // namespace

void ScriptWords::Say(std::string_view message) { System<OnboardingGuide>().ShowMessage(NameOf(message)); }

void ScriptWords::SayAndThen(std::function<void()> then, std::string_view message) {
    // It also ends when something else has led on, and the next step isn't its business.
    const auto closed = [step = Step(), then = std::move(then)] {
        // The step is read again here and held against the one kept when the message was asked
        // for.
        if (Step() == step) then();
    };
    // If no message is shown, none will close and the tutorial would stand still, so what follows
    // is done at once.
    if (!System<OnboardingGuide>().ShowMessage(NameOf(message), {}, closed)) closed();
}

void ScriptWords::SayAndGoOn(std::string_view message) { SayAndThen(GoOn, message); }

void ScriptWords::AskFor(std::string_view control, std::string_view message) {
    Lift(control);
    Say(message);
}

void ScriptWords::GoOn() { System<UserService>().IncrementTutorialStep(); }

void ScriptWords::GoOnAfter(double seconds) { System<UserService>().DelayedIncrementTutorialStep(seconds); }

void ScriptWords::Lift(std::string_view control, const OnboardingGuide::Light& light) {
    if (SceneObject* object = World::Current().FindObject(control)) Lift(*object, light);
}

void ScriptWords::Lift(SceneObject& control, const OnboardingGuide::Light& light) {
    System<OnboardingGuide>().Lift(control, light);
}

void ScriptWords::Record(const char* event) { System<AnalyticsService>().RecordEvent(event); }

void ScriptWords::RecordStep() { Record(Format("tuto_{0}", EnumName(Step())).c_str()); }

} // namespace torvane
