/*
 * Fades the parts of the race screen in and takes them away as events arrive, while the map and
 * the fast-forward button follow the model's moment in each frame. The curtain opens once; the
 * canvas comes after the start grid's switch or with the end of the grid camera, and goes with the
 * results.
 */
#include "race/hud/RacingUI.h"

#include "engine/scene/ComponentClass.h"
#include "engine/ui/Motion.h"
#include "engine/ui/UserInterface.h"
#include "race/model/RaceModel.h"

namespace torvane {

COMPONENT(RacingUI)

namespace {

constexpr float kFadeTime = 0.6f;

} // namespace

void RacingUI::OnCreated() {
    EventService& events = System<EventService>();
    events.AddListener(*this, &RacingUI::HearQualifStartDisplay);
    events.AddListener(*this, &RacingUI::HearQualificationFinished);
    events.AddListener(*this, &RacingUI::HearStartGridSwitch);
    events.AddListener(*this, &RacingUI::HearTurnOffGridCam);
    events.AddListener(*this, &RacingUI::HearResults);
}

void RacingUI::OnLateFrame() {
    const RaceMoment moment = System<RaceModel>().Moment();
    const bool hasMap = moment.tutorial >= TutorialState::FIRSTRACE_PROMPT_TOPVIEW;
    // Alpha hides the map but leaves its object active, so its input is switched along with it.
    minimapCg->alpha = hasMap ? 1 : 0;
    minimapCg->isInteractable = hasMap;
    // The first panel stands for all of them here, so driversParts must not be empty.
    fastForwardButton->SetActive(moment.IsTutorialDone() && driversParts.front()->IsActive());
}

void RacingUI::CloseMessageBox() {
    for (const auto& box : {bottomMessageBox, topMessageBox}) box->CloseBox();
}

void RacingUI::OpenCurtain() {
    // Two events lead here, and just the first may start the fade.
    if (std::exchange(m_isOpen, true)) return;
    FadeTo(*curtain, 0, kFadeTime);
}

void RacingUI::Show(CanvasGroup& part) {
    part.Object().SetActive(true);
    part.alpha = 0;
    FadeTo(part, 1, kFadeTime);
}

void RacingUI::HearStartGridSwitch(const OnStartGridSwitch&) {
    constexpr double kAfterLights = 0.8;
    CallLater("Show", kAfterLights, [this] { Show(*canvas); });
}

void RacingUI::HearTurnOffGridCam(const OnTurnOffGridCam&) {
    // Showing a canvas that is already there would set its alpha back to 0 and make it vanish for
    // a moment.
    if (!canvas->IsActive()) Show(*canvas);
    for (const auto& part : driversParts) Show(*part);
    // Else the cars' labels wouldn't know in this frame where the panels are.
    RebuildLayout(canvas->Object());
}

void RacingUI::HearResults(const OnRaceResultPanelDisplay&) { canvas->Object().SetActive(false); }

} // namespace torvane
