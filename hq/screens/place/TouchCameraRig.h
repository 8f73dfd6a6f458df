#pragma once
#include "core/scenes/SceneEvents.h"
#include "engine/ui/SceneTouches.h"

namespace torvane {

// Lets fingers move the free camera over the headquarters: one drags the ground along, two come nearer and turn. What
// stands in the middle of the picture stays within a box, and the camera within its heights.
class TouchCameraRig : public Component {
public:
    // Whether touches are heard at all: while the home's top bar shows its main view.
    bool isInteractive = true;
    bool enableMove = true;
    bool enableZoom = true;
    bool enableRotation = true;
    // The farthest drag of one frame, as a share of the screen.
    float clampMagnitude = 0.9f;
    bool clamp = true;
    float minXClamp = -10;
    float maxXClamp = 10;
    float minZClamp = -10;
    float maxZClamp = 10;
    // Of the camera itself.
    float minYClamp = 0;
    float maxYClamp = 100;
    // Metres for each notch of the wheel, and what of that a unit between two fingers makes: below 0 spreading them
    // comes nearer.
    float perspectiveZoomSpeed = 5;
    float touchZoomSpeedFactor = -0.02f;
    // Degrees for each degree of the fingers, and all that it can turn, half of it to each side.
    float rotationSensibility = 1;
    float rotationRange = 40;
    // The first look glides to the camera's place from this far away, until a finger interferes.
    Vector3 glideFrom;
    float initialWaitTime = 0.3f;
    float initialLerpSpeed = 2;
    // While there is no racing crew, the middle of what stands lies this much aside.
    Vector3 beforeRacingCrew;
    MEMBERS(isInteractive, enableMove, enableZoom, enableRotation, clampMagnitude, clamp, minXClamp, maxXClamp,
            minZClamp, maxZClamp, minYClamp, maxYClamp, perspectiveZoomSpeed, touchZoomSpeedFactor, rotationSensibility,
            rotationRange, glideFrom, initialWaitTime, initialLerpSpeed, beforeRacingCrew)

    // Back to where all can be seen.
    void CenterOnBuildings();
    OPERATIONS(CenterOnBuildings)

    void OnCreated() override;
    void OnStarted() override;
    void OnFrame() override;

private:
    bool CanMove() const;
    void Drag(const SceneTouch& touch);
    void Grip(const SceneGrip& grip);
    void Zoom(float metres);
    void Turn(float degrees);
    void Glide(float frames);
    void KeepInBox(float frames);
    void HearFacilitiesTapped(const OnBuildingTapped&) { CenterOnBuildings(); }

    // On the ground, in the middle of the picture.
    Vector3 Focus() const;
    void Move(Vector3 way);

    Pose m_start;
    // Where a glide leads to, and when it begins.
    std::optional<Pose> m_glideTo;
    float m_wait = 0;
};

} // namespace torvane
