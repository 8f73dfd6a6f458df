#include "onboarding/screens/HomeScript.h"

#include "onboarding/screens/ScriptWords.h"

namespace torvane {
namespace {

using namespace ScriptWords;
using enum TutorialState;

} // namespace

void HomeScript::Enter(TutorialState step) {
    switch (step) {
        case WELCOME_PACK_DRIVERS: return Say("WELCOME_PACK_DRIVERS");
        case WELCOME_PACK_CARPART: return Say("WELCOME_PACK_CARPART");
        case WELCOME_PACK_SPONSOR: return Say("WELCOME_PACK_SPONSOR");
        case WELCOME_PACK_BUSINESS_DEVELOPER: return Say("WELCOME_PACK_BUSINESS_DEVELOPER");
        default: return;
    }
}

StepFacts HomeScript::Facts(TutorialState /*step*/) { return {}; }

} // namespace torvane
