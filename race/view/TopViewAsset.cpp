/*
 * Draws the pit lane as a flat coloured strip over the circuit for the top view, and lets it blink
 * while the tutorial asks for a pit stop. The listeners are added only at tutorial step 0, so at
 * other steps no strip is ever made. The highlight moves one way, from NotYet through Blinks to
 * Done, and OnFrame works only in the middle state.
 */
#include "race/view/TopViewAsset.h"

#include "engine/scene/ComponentClass.h"
#include "race/model/RaceModel.h"
#include "race/view/GlobalCamera.h"

namespace torvane {

COMPONENT(TopViewAsset)

namespace {

constexpr float kHalfWidth = 5;
// Between the circuit's picture and the cars' marks.
constexpr float kHeight = -5;

} // namespace

void TopViewAsset::OnCreated() {
    if (System<PlayerModel>().TutoStep != 0) return;
    EventService& events = System<EventService>();
    events.AddListener(*this, &TopViewAsset::HearTopView);
    events.AddListener(*this, &TopViewAsset::HearPromptPitstop);
    events.AddListener(*this, &TopViewAsset::HearPromptExit);
}

void TopViewAsset::DrawPitLane() {
    const RacingTrackService& track = *System<RaceModel>().race.track;
    const auto& points = track.Line(2).m_samplingPoints;
    const auto count = static_cast<int>(points.size());
    // The lane may cross the line's end, hence the added count: entrance 950, exit 40 and 1000
    // points give 90 steps, so 91 pairs of corners.
    const int length = (track.PitExitPointIndex() - track.PitEntrancePointIndex() + count) % count;
    Mesh mesh;
    for (int i = 0; i <= length; ++i) {
        const SamplingPoint& point = points[static_cast<size_t>((track.PitEntrancePointIndex() + i) % count)];
        for (const float side : {kHalfWidth, -kHalfWidth}) {
            const Vector2 place = point.position + LeftOf(point.direction) * side;
            mesh.positions.push_back({place.x, kHeight, place.y});
            mesh.normals.push_back({0, 1, 0});
        }
        const auto left = static_cast<uint32_t>(2 * i);
        if (i < length)
            mesh.indices.insert(mesh.indices.end(), {left, left + 2, left + 1, left + 1, left + 2, left + 3});
    }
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
    // The strip is built at the first event. Once the highlight has left NotYet, the next event
    // hides it for good.
    m_pitLane->Object().SetActive(event.value && m_highlight == Highlight::NotYet);
}

// Once.
void TopViewAsset::HearPromptPitstop(const OnTutoPromptPitstop&) {
    // Blinking needs an existing strip, because OnFrame uses m_pitLane without a check.
    if (m_pitLane && m_highlight == Highlight::NotYet) m_highlight = Highlight::Blinks;
}

void TopViewAsset::HearPromptExit(const OnTutoPromptExitTopView&) {
    if (m_highlight == Highlight::Blinks) m_highlight = Highlight::Done;
}

void TopViewAsset::OnFrame() {
    if (m_highlight != Highlight::Blinks) return;
    const auto time = static_cast<float>(World::Current().clock.Time()) * highlightSpeed;
    // A triangle wave from 0 to 1 and back: time 0.5 gives 0.5, 1 gives 1, and 1.5 gives 0.5
    // again.
    const float share = 1 - std::abs(std::fmod(time, 2.0f) - 1);
    m_pitLane->OwnMaterial(0).SetColor("_Color", Lerp(baseColor, highlightColor, share));
}

} // namespace torvane
