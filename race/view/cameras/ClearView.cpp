#include "race/view/cameras/ClearView.h"

#include "engine/scene/ComponentClass.h"
#include "race/view/cameras/RacingCamera.h"
#include "race/view/cameras/SceneryCamera.h"

namespace torvane {

COMPONENT(ClearView)

namespace {

// Shares of the opacity that change in a second.
constexpr float kSpeed = 4;
// Metres along the look from a car that is in the way to one that stands beside the shown one.
constexpr float kBehind = 8;
constexpr float kBeside = 5;
// Metres to the side at which a car begins to be in the way, beside the shown one and beside the camera, and over which
// it then gets there.
constexpr float kWidthAtCar = 2;
constexpr float kWidthAtCamera = 5.5f;
constexpr float kEdge = 1.5f;
// How free the view must be for a car to go, and to come back.
constexpr float kGoes = 0.3f;
constexpr float kComesBack = 0.7f;
// Metres that the camera doesn't fly in one frame, as seen from the shown car.
constexpr float kCut = 5;

// From 0 for a car that is in the way to 1 for one that isn't.
float Clearance(Vector3 car, Vector3 shownCar, Vector3 camera) {
    const Vector2 look{shownCar.x - camera.x, shownCar.z - camera.z};
    const float length = Length(look);
    if (length < kBeside) return 1;
    const Vector2 ahead = look / length;
    const Vector2 place{car.x - camera.x, car.z - camera.z};
    const float along = Dot(place, ahead);
    const float aside = std::abs(Dot(place, LeftOf(ahead)));
    const float width = std::lerp(kWidthAtCamera, kWidthAtCar, std::clamp(along / length, 0.0f, 1.0f));
    const float isBeside = (aside - width) / kEdge;
    const float isLevel = (along - (length - kBehind)) / (kBehind - kBeside);
    return std::clamp(std::max(isBeside, isLevel), 0.0f, 1.0f);
}

} // namespace

// With its shadow and its marks on the ground.
void ClearView::SetOpacity(SceneObject& car, float value) const {
    constexpr float kLeastWithShadow = 0.5f;
    ModelView& view = *car.Get<ModelView>();
    view.opacity = value;
    view.castsShadows = value > kLeastWithShadow;
    for (SpriteView* sprite : car.GetAllBelow<SpriteView>(SceneObject::Including::Inactive)) sprite->opacity = value;
}

// To another picture of the same car.
bool ClearView::IsCut(int shown, Vector3 place) {
    const float way = Length(place - std::exchange(m_place, place));
    return std::exchange(m_shown, shown) == shown && way > kCut;
}

void ClearView::OnFrame() {
    const auto* camera = FindSystem<RacingCamera>();
    const auto* shots = FindSystem<SceneryCamera>();
    const int shown = shots && camera ? shots->ShownCar() : -1;
    const SceneObject* shownCar = m_cars->CarObject(shown);
    const bool isCut = shownCar && IsCut(shown, camera->Object().WorldPose().position - shownCar->WorldPose().position);
    const float step = isCut ? 1 : kSpeed * World::Current().clock.FrameTime();
    for (int car = 0; SceneObject* object = m_cars->CarObject(car); ++car) {
        const bool canHide = shownCar && car != shown;
        const float clearance = canHide ? Clearance(object->WorldPose().position, shownCar->WorldPose().position,
                                                    camera->Object().WorldPose().position)
                                        : 1;
        const auto index = static_cast<size_t>(car);
        if (m_isHidden.size() <= index) m_isHidden.resize(index + 1);
        m_isHidden[index] = clearance < (m_isHidden[index] ? kComesBack : kGoes);
        const float wanted = m_isHidden[index] ? 0.0f : 1.0f;
        const float opacity = object->Get<ModelView>()->opacity;
        if (wanted != opacity) SetOpacity(*object, opacity + std::clamp(wanted - opacity, -step, step));
    }
}

} // namespace torvane
