/*
 * Looks after three things that can stand before the player: the overlay that lifts controls, one
 * message and one race tip. A message takes the place of the one before it, whereas a tip gives
 * way to what is there already. For a tip, HandleStep checks that the way is free, ShowTip sends a
 * hint to the radio or makes a RaceTip, and FinishStep clears it away.
 */
#include "onboarding/screens/TutorialGuide.h"

#include "core/content/BuiltInData.h"
#include "core/events/EventService.h"
#include "engine/base/FindIn.h"
#include "engine/base/Log.h"
#include "engine/base/Texts.h"
#include "race/hud/radio/HudEvents.h"
#include "race/hud/top/RaceOptionsMenu.h"

namespace torvane {
namespace {

using enum PostTutorialManager::PostTutoStep;
using PostTutorialManager::PostTutoStep;

// On the crew's radio.
void Hint(PostTutoStep step, const char* key, float seconds, const char* control = "") {
    EventService::Raise(OnScreenHint{{.messageText = System<Texts>().Get(key),
                                      .step = static_cast<int>(step),
                                      .time = seconds,
                                      .objectToHighlight = control}});
}

// Nobody else speaks meanwhile, and the race's settings don't lie around what is pointed at.
void TakeTheFloor() {
    EventService::Raise(OnRadioClosed{});
    if (auto* settings = World::Current().Find<RaceOptionsMenu>()) settings->CloseMenu();
}

} // namespace

MessageTable TutorialGuide::LoadTable() { return ReadBuiltInData<MessageTable>("OnboardingMessages"); }

OnboardingOverlay& TutorialGuide::Overlay() {
    if (!m_overlay) {
        SceneObject& overlay = Copy(*System<Resources>().Load<Template>("Prefabs/Onboarding/Overlay"));
        // The copy outlives a change of scene, so the same overlay can serve at home and in the
        // race.
        KeepAcrossScenes(overlay);
        m_overlay = overlay.Get<OnboardingOverlay>();
    }
    return *m_overlay;
}

void TutorialGuide::Lift(SceneObject& control, const Light& light) { Overlay().Lift(control, light); }

void TutorialGuide::PutBack(SceneObject& control) {
    // Doesn't go through Overlay(), which would make one just to find nothing lifted on it.
    if (m_overlay) m_overlay->PutBack(control);
}

void TutorialGuide::PutBackAll() {
    if (m_overlay) m_overlay->PutBackAll();
}

bool TutorialGuide::ShowMessage(std::string_view name, std::string text, std::function<void()> closed) {
    const auto* settings = FindIn(m_table.messages, name, &MessageSettings::name);
    if (!settings) {
        Log::Error("There is no message named " + std::string(name));
        // Nothing has been touched yet: an open message stays, and `closed` isn't called, which
        // leaves it to the caller to go on.
        return false;
    }
    // Has to come before m_message is set, or it would close the new message.
    CloseMessage();
    TakeTheFloor();
    // For LEADERBOARD_INTRO the key is Onboarding.LEADERBOARD_INTRO.
    if (text.empty()) text = System<Texts>().Get("Onboarding." + settings->name);
    m_message = Copy(*System<Resources>().Load<Template>("Prefabs/Onboarding/GuideMessage")).Get<OnboardingMessage>();
    m_message->Show(*settings, std::move(text), std::move(closed));
    return true;
}

void TutorialGuide::HandleStep(PostTutoStep step, int driver) {
    // What blinks already can be explained.
    const auto* drivers = FindSystem<DriversPanelController>();
    // Null when the step comes without a driver or the drivers' panel isn't there.
    const SceneObject* own = drivers && driver >= 0 ? &RaceTip::ControlOf(step, drivers->Slot(driver)) : nullptr;
    const bool isBusy =
        (m_overlay && m_overlay->IsLifting(own)) || m_tip || IsSpeaking() || System<RaceModel>().IsPaused();
    if (isBusy || !PostTutorialManager::MayShow(step)) return;
    // Reported only if something was shown: a FUEL step that comes while the pit stop can't be
    // pressed doesn't count.
    if (ShowTip(step, driver)) PostTutorialManager::HearShown(step);
}

bool TutorialGuide::ShowTip(PostTutoStep step, int driver) {
    switch (step) {
        case FAST_TRACK: Hint(step, "RaceMessage.FastTrackTuto", 8, "Tuto_AutoRace"); return true;
        case FAST_TRACK_HOLD: Hint(step, "RaceMessage.FastTrackTutoHold", 6); return true;
        case ZOOM: Hint(step, "RaceMessage.ZoomTuto", 8); return true;
        case SECOND_DRIVER: Hint(step, "RaceMessage.TwoDrivers1", 6, "Tutorial_SecondDriver"); return true;
        case FUEL:
        case TIRE:
        case RELIABILITY0:
        case RELIABILITY1: {
            const DriverSlot& slot = System<DriversPanelController>().Slot(driver);
            // Asked before the radio is closed, so that a tip that can't come interrupts nobody.
            if (!RaceTip::IsPossible(step, slot)) return false;
            TakeTheFloor();
            m_tip = Copy(*System<Resources>().Load<Template>("Prefabs/Onboarding/RaceTip")).Get<RaceTip>();
            m_tip->Show(step, slot);
            return true;
        }
        // The last lap has no tip, and the weather's message shows its own.
        default: return false;
    }
}

void TutorialGuide::FinishStep(PostTutoStep step) {
    // A step that isn't open leaves the tip and the lights of another one alone.
    if (!PostTutorialManager::IsOpen(step)) return;
    PostTutorialManager::SetStep(step, PostTutorialManager::PostTutoState::DONE);
    if (m_tip) Destroy(m_tip->Object());
    PutBackAll();
    EventService::Raise(OnRadioClosed{static_cast<int>(step)});
}

// A message leaves m_message before it is closed. If its end opens another one, the loop finds
// that and closes it as well, so none is left open on return.
void TutorialGuide::CloseMessage() {
    while (const Ref<OnboardingMessage> open = std::exchange(m_message, {})) open->Close();
}

} // namespace torvane
