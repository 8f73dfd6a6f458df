/*
 * Turns the player's car on the prize wheel and lights the plate that it points at. The screen
 * first calls SetupView, then reports the pedal; OnFrame counts the hold in m_held and starts the
 * motion once it is long enough. After a release that counts, the car goes on turning until
 * CarSpinAnimation gives it a slot to stop at. m_motion holds the car's angle, from which the
 * wheels, the squeal, the camera and the plates are worked out. The plates go on following the car
 * after it stops, until EndChoice.
 */
#include "events/screens/gifts/SpinningWheelController.h"

#include "core/audio/SoundManager.h"
#include "core/content/RacingContent.h"
#include "core/events/EventService.h"
#include "core/scenes/SceneEvents.h"
#include "engine/platform/Settings.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/motion/Tween.h"
#include "events/screens/gifts/SamplePrizes.h"
#include "events/screens/gifts/WheelRewardView.h"
#include "garage/rules/GarageManager.h"

namespace torvane {

COMPONENT(SpinningWheelController)

namespace {

constexpr int kNear = 100;
constexpr int kFar = 0;

} // namespace

void SpinningWheelController::OnCreated() { PlaceCar(); }

void SpinningWheelController::PlaceCar() {
    const ItemList cars = System<UserService>().Inventory.GetEquipedItemsByType(InventoryItem::CAR);
    // Without an equipped car the slot stays as it is and m_wheels stays empty, so TurnWheels has
    // nothing to do.
    if (cars.empty()) return;
    const int32_t id = cars.front()->Id();
    carSlot->SetCar(System<RacingContent>().cars.Get(id));
    if (const int32_t livery = System<GarageManager>().LiveryOf(id)) carSlot->SwapLiveryById(livery);
    auto& view = *carSlot->Object().Get<ModelView>();
    for (const char* name : {"Wheel_FL", "Wheel_FR", "Wheel_RL", "Wheel_RR"}) {
        SceneObject* wheel = view.Node(name);
        if (wheel)
            m_wheels.push_back({*wheel, wheel->LocalPose().rotation, std::string_view(name).starts_with("Wheel_F")});
    }
}

void SpinningWheelController::OnEnabled() {
    // Both start from the angle at which the car stands, so that it doesn't jump when the scene is
    // enabled.
    const float yaw = carRoot->LocalPose().rotation.ToEuler().y;
    m_motion = WheelMotion(motion, yaw);
    m_drift = WheelDrift(drift, yaw);
    skidmarks->color.a = 0;
    m_hasSkidmarks = false;
    EventService::Raise(OnWheelSpinLoaded{});
}

void SpinningWheelController::OnStarted() {
    // No angles means that SetupView hasn't been called yet. A later call clears the angles and
    // binds the plates anew.
    if (m_yaws.empty()) SetupView(SamplePrizes(), {});
}

void SpinningWheelController::SetupView(const WheelConfigData& config, const std::vector<Ref<WheelRewardView>>& views) {
    m_yaws.clear();
    // Kept in the order of `slots`, so that a slot's number finds its angle in CarSpinAnimation
    // and PointAt, and the nearest angle gives the plate in LightPlates.
    for (const auto& slot : slots) m_yaws.push_back(YawTo(slot->Object()));
    for (const WheelEntryData& entry : config.Entries) {
        const auto slot = static_cast<size_t>(entry.SlotIndex);
        // The entry's SlotIndex decides the place, not its position in the list. An index without
        // a plate throws, while one without a view binds the plate alone.
        slots.at(slot)->Bind(entry, slot < views.size() ? views[slot].Get() : nullptr);
    }
    // The place in its own light.
    Object().Get<Animator>()->Play(config.Free ? "Idle" : "Golden");
}

void SpinningWheelController::OnSpinButtonDown() {
    m_held = 0;
    m_isChoosing = true;
    // The last spin may still be on its way to its end.
    CancelSpin();
    if (startFirstLoopImmediate) Begin();
}

void SpinningWheelController::Begin() {
    m_motion.Start();
    m_turning = 0;
    smoke->Play();
    squeal->SetMuted(System<Settings>().GetInt("SoundOn", 1) == 0);
    squeal->Play();
    // The marks fade in at the first spin after enabling and then stay, so later spins leave them
    // alone.
    if (std::exchange(m_hasSkidmarks, true)) return;
    Tween(*skidmarks, skidFadeInDuration, [this](float way) { skidmarks->color.a = way; }).SetEase(skidFadeEase);
}

bool SpinningWheelController::OnSpinButtonUp() {
    // Reads the time held and marks the pedal as up in one step. With a hold of 0.5 seconds, 0.3
    // cancels and 0.6 counts; a release without a press reads -1 and is too early as well.
    if (std::exchange(m_held, -1.0f) >= holdDuration) return true;
    CancelSpin();
    EndChoice();
    return false;
}

void SpinningWheelController::CarSpinAnimation(int32_t slot) {
    // Rounding favours the middle: between 3 and 5, all from 3.5 to 4.5 becomes 4, while 3 and 5
    // have half a loop each.
    const float loops = World::Current().random.Range(static_cast<float>(minLoops), static_cast<float>(maxLoops));
    m_motion.Stop(m_yaws.at(static_cast<size_t>(slot)), static_cast<int>(std::lrint(loops)));
}

void SpinningWheelController::PointAt(int32_t slot) {
    m_motion = WheelMotion(motion, m_yaws.at(static_cast<size_t>(slot)));
    // The drift starts anew at the same angle, so that the wheels don't take the jump for driving.
    m_drift = WheelDrift(drift, m_motion.Yaw());
    carRoot->SetLocalRotation(Quaternion::FromEuler({0, m_motion.Yaw(), 0}));
    m_isChoosing = true;
}

void SpinningWheelController::CancelSpin() {
    m_motion.Cancel(resetOnCut);
    EndSpin();
    BlendOut(blendInTime);
}

void SpinningWheelController::EndSpin() {
    smoke->Stop();
    squeal->Stop();
}

void SpinningWheelController::EndChoice() {
    m_isChoosing = false;
    for (const auto& slot : slots) slot->SetInside(false);
}

float SpinningWheelController::YawTo(const SceneObject& plate) const {
    // The plate's centre is brought into the space of the car's parent, where the car's own
    // position and yaw are given.
    const Vector3 center = carRoot->Parent()->WorldPose().ToInner(plate.Get<ModelView>()->Bounds().center);
    const Vector3 way = center - carRoot->LocalPose().position;
    // Yaw 0 looks along z: a plate straight along x gives 90, or 270 with the tail towards it. The
    // result may lie outside one turn, which LightPlates allows for.
    const float yaw = std::atan2(way.x, way.z) / kDegrees;
    return rearTowardReward ? yaw + 180 : yaw;
}

void SpinningWheelController::BlendIn() {
    // Turn asks for this in frame after frame; only the first call changes the camera.
    if (std::exchange(m_isNear, true)) return;
    cameraBrain->blendTime = blendInTime;
    focusCam->priority = kNear;
}

void SpinningWheelController::BlendOut(float seconds) {
    if (!std::exchange(m_isNear, false)) return;
    cameraBrain->blendTime = seconds;
    focusCam->priority = kFar;
}

void SpinningWheelController::OnFrame() {
    const float seconds = World::Current().clock.FrameTime();
    if (m_held >= 0) {
        // True for the one frame that crosses the limit: from 0.49 to 0.51 with a hold of 0.5. If
        // the car already turns, because it started at once, Begin isn't called again.
        const bool wasTooShort = std::exchange(m_held, m_held + seconds) < holdDuration;
        if (wasTooShort && m_held >= holdDuration && !m_motion.IsTurning()) Begin();
    }
    if (m_motion.IsTurning()) Turn(seconds);
    // Also while the car stands, so that the steering can follow after the motion has ended.
    TurnWheels(seconds);
    if (m_isChoosing) LightPlates();
}

void SpinningWheelController::Turn(float seconds) {
    constexpr float kFullSpeed = 720;
    constexpr float kLoudest = 0.5f;
    m_motion.Advance(seconds);
    carRoot->SetLocalRotation(Quaternion::FromEuler({0, m_motion.Yaw(), 0}));
    // Grows with the speed up to a limit: 360 degrees a second gives 0.25, and from 720 on it
    // stays at 0.5.
    squeal->volume = kLoudest * std::min(1.0f, m_motion.Speed() / kFullSpeed);
    m_turning += seconds;
    const bool isNear = m_turning > blendInDelayPercentage * motion.firstLoopDuration;
    // Once the car is on its way to the prize the camera no longer comes near; otherwise a
    // BlendOut during that time would be undone in the next frame.
    if (isNear && m_motion.StoppedShare() == 0) BlendIn();
    // Advance may just have ended the motion. OnFrame then stops calling Turn, so what follows
    // happens once for each spin that runs to its end.
    if (m_motion.IsTurning()) return;
    EndSpin();
    System<SoundManager>().PlaySound("WheelStop", 0.6f);
}

void SpinningWheelController::TurnWheels(float seconds) {
    m_drift.Follow(m_motion.Yaw(), seconds);
    const Quaternion roll = Quaternion::AroundAxis({1, 0, 0}, m_drift.Roll());
    const Quaternion steer = Quaternion::AroundAxis({0, 1, 0}, m_drift.Steer());
    for (const CarWheel& wheel : m_wheels) {
        const Quaternion rolled = roll * wheel.base;
        // The roll comes before the steering, so that a front wheel turns about the upright axis
        // however far it has rolled.
        wheel.object->SetLocalRotation(wheel.isFront ? steer * rolled : rolled);
    }
}

// The one that the car points at shines, and is heard when it is another than before.
void SpinningWheelController::LightPlates() {
    const float yaw = m_motion.Yaw();
    // The shorter way round: a plate at 350 and a car at 10 are 20 degrees apart, not 340.
    const auto distance = [yaw](float plate) { return std::abs(std::remainder(plate - yaw, 360.0f)); };
    const auto nearest = std::ranges::min_element(m_yaws, {}, distance);
    const auto chosen = static_cast<size_t>(nearest - m_yaws.begin());
    if (std::exchange(m_chosen, chosen) != chosen) System<SoundManager>().PlaySound("WheelTick", 0.3f);
    for (size_t i = 0; i < slots.size(); ++i) slots[i]->SetInside(i == chosen);
}

} // namespace torvane
