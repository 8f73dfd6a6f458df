/*
 * Fades the practice results in and out around the choice of tyres. OnQualifResults fills the
 * track's facts and opens the canvas, the layout's button asks for the tyres, and
 * OnQualificationFinished closes it. Both of the latter set m_displayed, after which neither
 * results nor a second press have an effect.
 */
#include "race/hud/qualifying/QualifPanel.h"

#include "engine/scene/ComponentClass.h"
#include "engine/ui/Motion.h"
#include "race/model/RaceModel.h"
#include "ui/common/CircuitPlate.h"

namespace torvane {

COMPONENT(QualifPanel)

namespace {

constexpr float kFadeIn = 1;
constexpr float kFadeOut = 0.5f;

} // namespace

void QualifPanel::OnCreated() {
    System<EventService>().AddListener(*this, &QualifPanel::HearResults);
    System<EventService>().AddListener(*this, &QualifPanel::HearQualificationFinished);
}

void QualifPanel::InitInfoMap() const {
    const CircuitVO& circuit = System<RaceModel>().Circuit();
    Object().Get<CircuitPlate>()->Show(circuit);
    // Lenght is divided by 1000 for the text: 5300 becomes 5.3.
    factTexts->SetKey(circuit.IsSprint() ? "RacingUI.SprintFacts" : "RacingUI.EnduranceFacts", circuit.LapNb,
                      static_cast<float>(circuit.Detail.Lenght) / 1000);
}

void QualifPanel::HearResults(const OnQualifResults&) {
    if (m_displayed || System<PlayerModel>().IsPracticing()) return;
    InitInfoMap();
    qualifCanvas->Object().SetActive(true);
    qualifCanvas->alpha = 0;
    FadeTo(*qualifCanvas, 1, kFadeIn);
}

void QualifPanel::DisplayTyreSelectionPanel() {
    if (!std::exchange(m_displayed, true)) EventService::Raise(OnQualifButtonStart{});
}

void QualifPanel::HearQualificationFinished(const OnQualificationFinished&) {
    m_displayed = true;
    if (!qualifCanvas->Object().IsActive()) return;
    qualifCanvas->isInteractable = false;
    // The object stays active until the fade is through, or it would vanish at once.
    FadeTo(*qualifCanvas, 0, kFadeOut).OnComplete([this] { qualifCanvas->Object().SetActive(false); });
}

} // namespace torvane
