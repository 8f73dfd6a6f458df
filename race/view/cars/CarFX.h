#pragma once
#include "engine/scene/effects/ParticleEmitter.h"
#include "engine/scene/effects/SpriteView.h"
#include "engine/scene/effects/Trail.h"
#include "garage/cars/CarLiverySwapper.h"
#include "race/sim/Weather.h"

namespace torvane {

// The effects of one car. Their colours tell whose car it is.
class CarFX : public Component {
public:
    enum class GradientType { player, opponent, regular };

    void SetFXGradient(GradientType gradientType);
    // The player's cars: the one that he looks at stands out.
    void SetPlayerCursorColor(bool selected) { SetCursorColor(selected ? targetedPlayerColor : untargetedPlayerColor); }

    void EnableQualifTrailEmission(bool value) { carTrail->emits = value; }
    void EnableDriveModeTrailEmission(bool value);
    void EnableGroundCursor(bool value) { groundCursor->SetActive(value); }
    // The car has won something.
    void PulseGroundCursor();
    void EnableRainParticles(Weather current);
    // A slow car hardly stirs up the water. In metres a second.
    void SetSpeed(float speed);
    void EnableGroundLight(bool value) { lightCars->SetActive(value); }
    // Each car has its own.
    void ShineFromLampsOf(const CarLiverySwapper& car);

    // Smoke and spray aren't lit by themselves.
    void ShadeSmoke(bool isNight);

    void SetPushToPassFXDuration(float duration) { pushToPassFX->duration = duration; }
    void PlayPushToPassFX(bool value);
    void PlayBrokenCarFX(bool value);
    void PlayNearBrokenCarFX(bool value);
    void PlayBurnTireCarFX(bool value);

    Ref<Trail> carTrail;
    std::vector<Ref<Trail>> driveModeTrail;
    Ref<ParticleEmitter> pushToPassFX;
    // When its driver steps on it.
    Ref<ParticleEmitter> exhaust;
    Ref<ParticleEmitter> smokeBroken;
    Ref<ParticleEmitter> smokeDamagedMotor;
    std::vector<Ref<ParticleEmitter>> smokeBurnTires;
    std::vector<Ref<ParticleEmitter>> rainParticles;
    // The mark on the ground, with an arrow ahead of it that goes while the car is boosted.
    Ref<SceneObject> groundCursor;
    Ref<SpriteView> chevron;
    Ref<SceneObject> lightCars;
    // Each stands at its end and side of the car.
    std::vector<Ref<SceneObject>> lampGlows;
    // What stands for the car when the race is seen from above.
    Ref<SpriteView> topViewMark;
    Gradient playerGradient;
    Gradient opponentGradient;
    Gradient regularGradient;
    Color targetedPlayerColor;
    Color untargetedPlayerColor;
    Color opponentColor;
    MEMBERS(carTrail, driveModeTrail, pushToPassFX, exhaust, smokeBroken, smokeDamagedMotor, smokeBurnTires,
            rainParticles, groundCursor, chevron, lightCars, lampGlows, topViewMark, playerGradient, opponentGradient,
            regularGradient, targetedPlayerColor, untargetedPlayerColor, opponentColor)

private:
    void SetCursorColor(Color color);
};

} // namespace torvane
