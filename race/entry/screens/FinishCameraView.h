#pragma once
#include "engine/scene/view/Camera.h"
#include "garage/cars/CarLiverySwapper.h"
#include "race/model/RaceOutcome.h"

namespace torvane {

enum class EFinishCamera { RaceResult = 0, RaceReward = 1 };

// The podium behind the result: both first cars of the duel, the winner on the higher place, and later the player's
// alone. It lies on a layer of its own, so that it neither lights a race that is still there nor shows it.
class FinishCameraView : public Component {
public:
    void OnFrame() override;

    void PlaceCars(const RaceOutcome& race, bool victory);
    // In a hall of its own.
    void PlaceCarReward();
    // The result's camera first looks at all of the podium, then makes room for what comes up from below.
    void EnableCamera(bool isActive, EFinishCamera camScene);

    Ref<Camera> finishCam;
    // Off: they say from where and how it looks.
    Ref<Camera> openingCamPosition;
    Ref<Camera> raceResultCamPosition;
    Ref<Camera> raceRewardCamPosition;
    Ref<CarLiverySwapper> playerCar;
    Ref<CarLiverySwapper> rivalCar;
    // Marks.
    Ref<SceneObject> winner;
    Ref<SceneObject> loser;
    Ref<SceneObject> rewardPos;
    Ref<SceneObject> stage;
    Ref<SceneObject> steps;
    Ref<SceneObject> hall;
    Ref<SceneObject> confetti;
    MEMBERS(finishCam, openingCamPosition, raceResultCamPosition, raceRewardCamPosition, playerCar, rivalCar, winner,
            loser, rewardPos, stage, steps, hall, confetti)
    OPERATIONS(PlaceCarReward)

private:
    // The player's car stands at the left, where his name and points are, also on the lower place.
    void SetMirrored(bool isMirrored);
    void SetupCar(CarLiverySwapper& car, const RaceResultEntry* result, const SceneObject& mark);
    // From one placement to the other, from 0 to 1.
    void Look(const Camera& from, const Camera& to, float way);
    // Which part of the screen it fills from there, as the screen is held.
    Rect ViewportOf(const Camera& place) const;
    // From left to right, in degrees.
    float FieldOfViewOf(const Camera& place) const;

    // Where the camera looks from, or is on its way to.
    Ref<Camera> m_place;
    // The screen for which that is right.
    Vector2 m_screen;
    bool m_isMirrored = false;
};

} // namespace torvane
