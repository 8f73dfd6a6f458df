/*
 * Sets up cars and camera for a race's result and for its reward. PlaceCars puts the cars on their
 * marks, and EnableCamera then chooses a placement and brings `finishCam` there. The placement
 * cameras serve as data: Look blends pose, field of view and viewport between two of them. OnFrame
 * repeats this for the current placement when the screen's size changes.
 */
#include "race/entry/screens/FinishCameraView.h"

#include "core/content/RacingContent.h"
#include "engine/device/DeviceInfo.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/motion/Tween.h"
#include "race/entry/rules/RaceStrategy.h"
#include "race/model/RaceTicket.h"
#include "ui/common/orientation/LandscapeColumn.h"

namespace torvane {

COMPONENT(FinishCameraView)

void FinishCameraView::PlaceCars(const RaceOutcome& race, bool victory) {
    const auto cars = FindDuelCars(race);
    const bool hasRival = System<RaceTicket>().IsRanked();
    // Who has no rival stands in front by himself.
    const bool isInFront = victory || !hasRival;
    // Has to come before the cars are set up, since it moves the marks whose poses they copy.
    SetMirrored(!isInFront);
    SetupCar(*playerCar, cars[0], isInFront ? *winner : *loser);
    SetupCar(*rivalCar, hasRival ? cars[2] : nullptr, isInFront ? *loser : *winner);
    confetti->SetActive(victory);
}

void FinishCameraView::SetMirrored(bool isMirrored) {
    // Mirroring twice gives the first layout again, so it is done only when the wanted side
    // differs from the current one.
    if (std::exchange(m_isMirrored, isMirrored) == isMirrored) return;
    std::vector<SceneObject*> parts = stage->Children();
    // The marks and the opening camera have to turn with the stage. None of them may be its direct
    // child, or it would be mirrored twice and stay where it was.
    parts.insert(parts.end(), {&*winner, &*loser, &openingCamPosition->Object()});
    for (SceneObject* part : parts) {
        const auto& [position, rotation, scale] = part->LocalPose();
        // Reflects at the plane x = 0: a part at (2, 0, 5) goes to (-2, 0, 5), and a turn of 30
        // degrees about y becomes -30. The scale stays, so the part's own shape isn't mirrored.
        part->SetLocalPose(
            {{-position.x, position.y, position.z}, {rotation.x, -rotation.y, -rotation.z, rotation.w}, scale});
    }
    // The loop changes only places and turns; the shape of the steps has to be flipped through the
    // scale.
    steps->SetLocalScale({isMirrored ? -1.0f : 1.0f, 1, 1});
}

void FinishCameraView::SetupCar(CarLiverySwapper& car, const RaceResultEntry* result, const SceneObject& mark) {
    car.Object().SetActive(result != nullptr);
    if (!result) return;
    car.SetCar(System<RacingContent>().cars.Get(result->CarId));
    car.SwapLivery(result->CarLivery);
    // Both are seen from near.
    constexpr int kEnoughMemory = 2000;
    if (System<DeviceInfo>().memoryMegabytes > kEnoughMemory) car.Object().Get<ModelView>()->ForceLevel(0);
    // Copies local values, so the car stands on the mark only if the parents of both have the same
    // placement.
    car.Object().SetLocalPose(mark.LocalPose());
}

// Keeps the model and livery that PlaceCars gave the player's car and changes only its place, so
// PlaceCars has to run first.
void FinishCameraView::PlaceCarReward() {
    for (const auto& object : {stage, confetti}) object->SetActive(false);
    rivalCar->Object().SetActive(false);
    hall->SetActive(true);
    playerCar->Object().SetLocalPose(rewardPos->LocalPose());
    EnableCamera(true, EFinishCamera::RaceReward);
}

void FinishCameraView::EnableCamera(bool isActive, EFinishCamera camScene) {
    constexpr float kLooksAround = 1.3f;
    constexpr float kMoves = 0.8f;
    finishCam->Object().SetActive(isActive);
    // Nobody sees the race any more.
    for (Camera* other : World::Current().FindAll<Camera>()) {
        if (isActive && other != finishCam.Get()) other->SetEnabled(false);
    }
    // An earlier move would otherwise go on and overwrite the placement chosen here.
    KillTweens(*this);
    // Size and placement are stored together, so that OnFrame reacts only to a change that comes
    // later.
    m_screen = World::Current().screen.Size();
    m_place = camScene == EFinishCamera::RaceReward ? raceRewardCamPosition : raceResultCamPosition;
    if (camScene == EFinishCamera::RaceReward) return Look(*m_place, *m_place, 1);
    // Puts the camera at the opening at once, as the move starts only after 1.3 seconds; 0.8
    // seconds later it has arrived.
    Look(*openingCamPosition, *raceResultCamPosition, 0);
    Tween(*this, kMoves, [this](float way) { Look(*openingCamPosition, *raceResultCamPosition, way); })
        .SetDelay(kLooksAround)
        .SetEase(Ease::InOutCubic);
}

void FinishCameraView::OnFrame() {
    const Vector2 screen = World::Current().screen.Size();
    // The exchange stores the new size while comparing, so each change is handled once. Before
    // EnableCamera there is no placement and nothing to do.
    if (!m_place || std::exchange(m_screen, screen) == screen) return;
    // A move still under way is cut short, and the camera jumps to its end with values for the new
    // screen.
    KillTweens(*this);
    Look(*m_place, *m_place, 1);
}

Rect FinishCameraView::ViewportOf(const Camera& place) const {
    if (&place == openingCamPosition.Get() || !World::Current().screen.IsLandscape()) return place.viewport;
    // Result and rewards stand beside it, the result being higher.
    constexpr float kResultHeight = 1540;
    return {0, 0, LandscapeColumn::ShareBeside(kResultHeight), 1};
}

float FinishCameraView::FieldOfViewOf(const Camera& place) const {
    // The widest phone's. On anything wider the car would reach into the title above it.
    constexpr float kWidest = 750.0f / 1334;
    const Vector2 screen = World::Current().screen.Size();
    if (&place != raceResultCamPosition.Get() || World::Current().screen.IsLandscape()) return place.fieldOfView;
    // A screen of 750 by 1334 or narrower gives 1 and keeps the angle. One of 1536 by 2048 gives
    // 0.75 / 0.562, about 1.33, and the view widens by that.
    return Camera::Widen(place.fieldOfView, std::max(1.0f, screen.x / screen.y / kWidest));
}

void FinishCameraView::Look(const Camera& from, const Camera& to, float way) {
    const Pose& first = from.Object().LocalPose();
    const Pose& last = to.Object().LocalPose();
    // Position and rotation are blended, while the scale is taken from `from` alone.
    finishCam->Object().SetLocalPose(
        {Lerp(first.position, last.position, way), Slerp(first.rotation, last.rotation, way), first.scale});
    const auto mix = [way](float a, float b) { return a + (b - a) * way; };
    // Asked anew on each call, so that the values fit the screen as it is at that moment.
    finishCam->fieldOfView = mix(FieldOfViewOf(from), FieldOfViewOf(to));
    const Rect a = ViewportOf(from);
    const Rect b = ViewportOf(to);
    finishCam->viewport = {mix(a.x, b.x), mix(a.y, b.y), mix(a.width, b.width), mix(a.height, b.height)};
}

} // namespace torvane
