/*
 * Lays a strip over the pit lane in the view from above and makes it blink between two of the
 * tutorial's prompts. The strip is made at the first top view event; m_highlight then leads from
 * NotYet through Blinks to Done and never back, and OnFrame changes the colour during Blinks
 * alone.
 */
#include "race/view/cameras/TopViewAsset.h"

#include "engine/scene/ComponentClass.h"
#include "race/model/RaceModel.h"
#include "race/view/cameras/GlobalCamera.h"
#include "race/view/cameras/TopViewLine.h"

namespace torvane {

COMPONENT(TopViewAsset)

namespace {

constexpr float kHalfWidth = 5;
// Between the circuit's picture and the cars' marks.
constexpr float kHeight = -5;

} // namespace

void TopViewAsset::OnCreated() {
    // Without listeners no strip is made and m_highlight stays NotYet, so OnFrame has nothing to
    // do.
    if (System<PlayerModel>().TutoStep != 0) return;
    EventService& events = System<EventService>();
    events.AddListener(*this, &TopViewAsset::HearTopView);
    events.AddListener(*this, &TopViewAsset::HearPromptPitstop);
    events.AddListener(*this, &TopViewAsset::HearPromptExit);
}

void TopViewAsset::DrawPitLane() {
    Mesh mesh = MakeTopViewPitLane(*System<RaceModel>().race.track, kHalfWidth, kHeight);
    const auto material = std::make_shared<Material>(Shader::Unlit, "PitLane");
    material->SetDoubleSided(true);
    SceneObject& object = Object().GetScene().Create("PitLane", &Object());
    object.SetLayer(GlobalCamera::kLayer);
    m_pitLane = object.Add<ModelView>();
    m_pitLane->SetModel(Model::FromMesh(std::move(mesh), material));
    m_pitLane->OwnMaterial(0).SetColor("_Color", baseColor);
}

void TopViewAsset::HearTopView(const OnTopView& event) {
    if (!m_pitLane) DrawPitLane();
    m_pitLane->Object().SetActive(event.value && m_highlight == Highlight::NotYet);
}

// Once.
void TopViewAsset::HearPromptPitstop(const OnTutoPromptPitstop&) {
    // The strip must exist before the blinking starts, because OnFrame uses it unchecked.
    if (m_pitLane && m_highlight == Highlight::NotYet) m_highlight = Highlight::Blinks;
}

void TopViewAsset::HearPromptExit(const OnTutoPromptExitTopView&) {
    if (m_highlight == Highlight::Blinks) m_highlight = Highlight::Done;
}

void TopViewAsset::OnFrame() {
    if (m_highlight != Highlight::Blinks) return;
    const auto time = static_cast<float>(World::Current().clock.Time()) * highlightSpeed;
    // Rises from 0 to 1 and falls back as time runs from 0 to 2: 0.5 gives 0.5, 1 gives 1, 1.5
    // gives 0.5. At a speed of 4 that takes half a second.
    const float share = 1 - std::abs(std::fmod(time, 2.0f) - 1);
    m_pitLane->OwnMaterial(0).SetColor("_Color", Lerp(baseColor, highlightColor, share));
}

} // namespace torvane
