#include "onboarding/screens/FirstRaceScript.h"

#include "onboarding/screens/ScriptWords.h"
#include "player/record/UserService.h"

namespace torvane {
namespace {

using namespace ScriptWords;
using enum TutorialState;

void AskForPush() {
    Lift("Tutorial_Push");
    Say("FIRSTRACE_PROMPT_PUSH");
    Record("tuto_FIRSTRACE_PROMPT_PUSH");
}

} // namespace

void FirstRaceScript::Enter(TutorialState step) {
    switch (step) {
        case FIRSTRACE_MANAGER_PRESENTATION_1:
            SayAndGoOn("FIRSTRACE_MANAGER_PRESENTATION_1");
            return Record("tuto_FIRSTRACE_MANAGER_PRESENTATION_1");
        case FIRSTRACE_MANAGER_PRESENTATION_2: return SayAndGoOn("FIRSTRACE_MANAGER_PRESENTATION_2");
        case FIRSTRACE_WAIT_PROMPT_PUSH: return GoOnAfter(11);
        case FIRSTRACE_PROMPT_PUSH: return AskForPush();
        case FIRSTRACE_WAIT_PROMPT_BOOST: Record("tuto_FIRSTRACE_ACCEPT_PUSH"); return GoOnAfter(8);
        case FIRSTRACE_WAIT_PROMPT_BOOST_AVAILABLE: return System<UserService>().IncrementTutorialStep();
        default: return;
    }
}

StepFacts FirstRaceScript::Facts() { return {}; }

} // namespace torvane
