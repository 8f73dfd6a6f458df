/*
 * Opens a small live picture of the followed car while the view from above is on. Each change of
 * view destroys the extra camera first and makes a new one only if the picture is to be shown. The
 * name follows the scenery camera's changes of car.
 */
#include "race/hud/top/FollowedCarPicture.h"

#include "engine/scene/ComponentClass.h"
#include "engine/scene/view/CameraBrain.h"
#include "race/model/RaceModel.h"
#include "race/view/cameras/GlobalCamera.h"

namespace torvane {

COMPONENT(FollowedCarPicture)

namespace {

constexpr float kFarClip = 1500;

} // namespace

void FollowedCarPicture::OnCreated() { System<EventService>().AddListener(*this, &FollowedCarPicture::HearTopView); }

void FollowedCarPicture::OnStarted() {
    m_shots = FindSystem<SceneryCamera>();
    if (m_shots) m_shots->shownCarChanged.Add(*this, [this] { ShowName(); });
}

void FollowedCarPicture::LeadBack() {
    if (GlobalCamera* above = FindSystem<GlobalCamera>()) above->DoubleTapped(false);
}

// In the tutorial the lesson is the circuit alone.
void FollowedCarPicture::HearTopView(const OnTopView& event) {
    if (m_extraCamera) Destroy(*m_extraCamera);
    // ShowName reads m_shots unchecked and relies on this test; its other caller is registered
    // only when the camera was found.
    const bool isShown = event.value && m_shots && System<RaceModel>().Moment().IsTutorialDone();
    frame->SetActive(isShown);
    if (!isShown) return;
    CreatePiPCamera();
    ShowName();
}

void FollowedCarPicture::CreatePiPCamera() {
    m_extraCamera = Object().GetScene().Create("SmallPictureCamera", nullptr);
    Camera& camera = m_extraCamera->Add<Camera>();
    // Draws every layer but that one: the shift sets its bit and the complement clears it.
    camera.cullingMask = ~(1u << GlobalCamera::kLayer);
    camera.farClip = kFarClip;
    const Vector2 size = frame->Get<Rectangle>()->size;
    // The camera draws into the same picture that the image shows, at the frame's size in whole
    // pixels.
    picture->picture = camera.target = Picture::ForCamera(static_cast<int>(size.x), static_cast<int>(size.y));
    m_extraCamera->Add<CameraBrain>().blendTime = 0;
}

void FollowedCarPicture::ShowName() const {
    const int car = m_shots->ShownCar();
    // A negative car means none is shown, and the last name stays.
    if (car >= 0) driver->SetText(System<RaceModel>().race.drivers[car].ShortName);
}

} // namespace torvane
