/*
 * Keeps one number for each tip in the settings and moves it on by events: HearShown opens a tip
 * for the current race, HearRaceCompleted closes it again. MayShow refuses a tip that is open,
 * which holds it to once a race. SetStep can also jump straight to DONE, and notes the end of all
 * tips once every step is there.
 */
#include "onboarding/rules/PostTutorialManager.h"

#include "engine/base/EnumNames.h"
#include "engine/platform/Settings.h"
#include "hq/rules/CreationService.h"

namespace torvane {
namespace {

using enum PostTutorialManager::PostTutoStep;
using enum PostTutorialManager::PostTutoState;
using PostTutorialManager::PostTutoState;
using PostTutorialManager::PostTutoStep;

constexpr const char* kDone = "PostTutoDone";
constexpr std::array kSteps{FAST_TRACK,   ZOOM,         SECOND_DRIVER, FAST_TRACK_HOLD, LAST_LAP, FUEL,
                            RELIABILITY0, RELIABILITY1, TIRE,          WEATHER};

// Has no check for DONE; the callers pass on earlier states only.
PostTutoState Next(PostTutoState state) { return static_cast<PostTutoState>(static_cast<int>(state) + 1); }

} // namespace

bool PostTutorialManager::IsDone() {
    const UserService& player = System<UserService>();
    // The racing crew counts only as long as its model is found; that case isn't written to the
    // settings.
    return System<Settings>().GetInt(kDone) == 1 ||
           (player.User.IsMainTutorialDone() && System<CreationService>().ModelOf(BuildingType::RACING_CREW));
}

void PostTutorialManager::SetDone() { System<Settings>().SetInt(kDone, 1); }

PostTutoState PostTutorialManager::GetState(PostTutoStep step) {
    const int stored = System<Settings>().GetInt(EnumName(step));
    // A stored number out of range still gives a valid state: 77 becomes DONE.
    return static_cast<PostTutoState>(std::clamp(stored, 0, static_cast<int>(DONE)));
}

void PostTutorialManager::SetStep(PostTutoStep step, PostTutoState state) {
    System<Settings>().SetInt(EnumName(step), static_cast<int>(state));
    if (std::ranges::all_of(kSteps, [](PostTutoStep other) { return GetState(other) == DONE; })) SetDone();
}

bool PostTutorialManager::IsOpen(PostTutoStep step) {
    const PostTutoState state = GetState(step);
    return state == FIRST_TIME || state == SECOND_TIME;
}

bool PostTutorialManager::MayShow(PostTutoStep step) {
    // Comes before IsDone, so neither the end of the tips nor its own state holds it back.
    if (step == WEATHER) return true;
    if (IsDone() || !System<UserService>().User.IsMainTutorialDone()) return false;
    const PostTutoState state = GetState(step);
    const bool isOnlyOnce = step == RELIABILITY0 || step == RELIABILITY1;
    return state == NEVER_SEEN || (state == SEEN_ONCE && !isOnlyOnce);
}

void PostTutorialManager::HearShown(PostTutoStep step) {
    const PostTutoState state = GetState(step);
    // Further calls in the same race change nothing.
    if (state == NEVER_SEEN || state == SEEN_ONCE) SetStep(step, Next(state));
}

void PostTutorialManager::HearRaceCompleted() {
    for (const PostTutoStep step : kSteps) {
        if (IsOpen(step)) SetStep(step, Next(GetState(step)));
    }
}

} // namespace torvane
