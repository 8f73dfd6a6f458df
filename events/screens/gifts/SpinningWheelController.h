#pragma once
#include "engine/scene/SceneSystem.h"
#include "engine/scene/SoundSource.h"
#include "engine/scene/effects/ParticleEmitter.h"
#include "engine/scene/effects/SpriteView.h"
#include "engine/scene/motion/Animator.h"
#include "engine/scene/view/CameraBrain.h"
#include "events/rules/WheelDrift.h"
#include "events/rules/WheelMotion.h"
#include "events/screens/gifts/WheelSlot.h"
#include "garage/cars/CarLiverySwapper.h"

namespace torvane {

// The scene of the prize wheel: the player's car turns while he holds the pedal, and stops with its tail at his prize.
// What he wins and when is for the screen above it to say.
class SpinningWheelController : public SceneSystem {
public:
    // Gives the plates the prizes' colours. The screen's views hang above them; none where the scene stands alone.
    void SetupView(const WheelConfigData& config, const std::vector<Ref<WheelRewardView>>& views);

    // The pedal is held: after a moment the car begins to turn.
    void OnSpinButtonDown();
    // It is let go. False when that was too early: the car stands still again.
    bool OnSpinButtonUp();
    // The car stops with its tail at that plate, after some more loops.
    void CarSpinAnimation(int32_t slot);
    // It points there already.
    void PointAt(int32_t slot);
    void CancelSpin();
    // The share of the last spin's time that has gone by.
    float SpunShare() const { return m_motion.StoppedShare(); }
    // The camera goes back to the whole wheel.
    void BlendOut() { BlendOut(m_motion.EvenDuration() / 2); }
    // No plate shines any more.
    void EndChoice();

    void OnCreated() override;
    void OnEnabled() override;
    void OnStarted() override;
    void OnFrame() override;

    WheelMotionSettings motion;
    WheelDriftSettings drift;
    bool rearTowardReward = true;
    // The car turns at once, not after the shortest hold that counts.
    bool startFirstLoopImmediate = false;
    float holdDuration = 0.5f;
    int minLoops = 3;
    int maxLoops = 5;
    // A spin that is cut off jumps to its end.
    bool resetOnCut = false;
    float blendInTime = 0.5f;
    // Of the first loop: from then on the camera is near.
    float blendInDelayPercentage = 0.1f;
    float skidFadeInDuration = 1.5f;
    Ease skidFadeEase = Ease::InOutSine;

    Ref<SceneObject> carRoot;
    Ref<CarLiverySwapper> carSlot;
    Ref<SpriteView> skidmarks;
    Ref<ParticleEmitter> smoke;
    // Tyres, the fuller the faster the car turns.
    Ref<SoundSource> squeal;
    // From the top on, clockwise.
    std::vector<Ref<WheelSlot>> slots;
    Ref<CameraBrain> cameraBrain;
    Ref<VirtualCamera> mainCam;
    Ref<VirtualCamera> focusCam;
    MEMBERS(motion.clockwise, motion.firstLoopDuration, motion.spinLoopDuration, motion.ease, motion.easeOvershoot,
            drift.maxSteerDeg, drift.steerGain, drift.steerSmooth, drift.invertWheelRotation, drift.invertSteerAxis,
            rearTowardReward, startFirstLoopImmediate, holdDuration, minLoops, maxLoops, resetOnCut, blendInTime,
            blendInDelayPercentage, skidFadeInDuration, skidFadeEase, carRoot, carSlot, skidmarks, smoke, squeal, slots,
            cameraBrain, mainCam, focusCam)

private:
    // A wheel of the car, as it hangs there.
    struct CarWheel {
        Ref<SceneObject> object;
        Quaternion base;
        bool isFront = false;
    };

    void PlaceCar();
    void Begin();
    void Turn(float seconds);
    void EndSpin();
    float YawTo(const SceneObject& plate) const;
    void BlendIn();
    void BlendOut(float seconds);
    void TurnWheels(float seconds);
    void LightPlates();

    WheelMotion m_motion;
    WheelDrift m_drift;
    std::vector<CarWheel> m_wheels;
    // At which the car points at each plate.
    std::vector<float> m_yaws;
    // Since the pedal went down; below 0 while it is up.
    float m_held = -1;
    // Since the car began to turn.
    float m_turning = 0;
    // The plates follow the tail.
    bool m_isChoosing = false;
    size_t m_chosen = 0;
    bool m_isNear = false;
    bool m_hasSkidmarks = false;
};

} // namespace torvane
