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
    events.AddListener(*this, &RacingUI::HearTurnOffGridCam);
    events.AddListener(*this, &RacingUI::HearResults);
}

void RacingUI::OnLateFrame() {
    const RaceMoment moment = System<RaceModel>().Moment();
    const bool hasMap = moment.tutorial >= TutorialState::FIRSTRACE_PROMPT_TOPVIEW;
    minimapCg->alpha = hasMap ? 1 : 0;
    minimapCg->isInteractable = hasMap;
    fastForwardButton->SetActive(moment.IsTutorialDone() && moment.phase == RacingState::RACE);
}

void RacingUI::CloseMessageBox() {
    for (const auto& box : {bottomMessageBox, topMessageBox}) box->CloseBox();
}

void RacingUI::OpenCurtain() {
    if (std::exchange(m_isOpen, true)) return;
    FadeTo(*curtain, 0, kFadeTime);
}

void RacingUI::HearTurnOffGridCam(const OnTurnOffGridCam&) {
    canvas->Object().SetActive(true);
    // Else the cars' labels wouldn't know in this frame where the panels are.
    RebuildLayout(canvas->Object());
    canvas->alpha = 0;
    FadeTo(*canvas, 1, kFadeTime);
}

void RacingUI::HearResults(const OnRaceResultPanelDisplay&) { canvas->Object().SetActive(false); }

} // namespace torvane
