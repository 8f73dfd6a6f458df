/*
 * Switches, colours and shades the effects of a single car, as its callers ask. SetFXGradient
 * gives the trails, particles and marks the colours of the car's owner, and the other methods
 * start, stop or adjust effects without touching that choice of gradient. Emitters are switched
 * through SetPlaying, which acts on changes alone. The spray is shared: EnableRainParticles sets
 * its rate, SetSpeed its opacity and ShadeSmoke its brightness.
 */
#include "race/view/cars/CarFX.h"

#include "engine/scene/ComponentClass.h"
#include "engine/scene/motion/ObjectMotion.h"

namespace torvane {

COMPONENT(CarFX)

namespace {

// Other teams' cars keep their mark active but wholly transparent, so EnableGroundCursor can be
// called for any car.
constexpr Color kInvisible{0, 0, 0, 0};
// His cars' marks are larger than others.
constexpr float kPlayersMark = 1.4f;
// Metres a second at which the spray is fully opaque: at 35 it is half so, and above 70 it gets no
// denser.
constexpr float kFullSpray = 70;

void SetPlaying(ParticleEmitter& emitter, bool value) {
    // An emitter that already runs isn't started again, so repeated calls don't disturb it.
    if (value == emitter.IsPlaying()) return;
    if (value) {
        emitter.Play();
    } else {
        emitter.Stop();
    }
}

} // namespace

void CarFX::SetFXGradient(GradientType gradientType) {
    const bool isPlayers = gradientType == GradientType::player;
    const bool isOpponents = gradientType == GradientType::opponent;
    const Gradient& gradient = isPlayers ? playerGradient : isOpponents ? opponentGradient : regularGradient;
    carTrail->gradient = gradient;
    for (const auto& trail : driveModeTrail) trail->gradient = gradient;
    pushToPassFX->colorOverLifetime = exhaust->colorOverLifetime = gradient;
    SetCursorColor(isPlayers ? targetedPlayerColor : isOpponents ? opponentColor : kInvisible);
    // Full opacity keeps the mark visible even where the gradient starts out transparent.
    topViewMark->color = gradient.At(0).WithAlpha(1);
    // The size is multiplied and not set, so this is meant to be called once for a player's car: a
    // second call would make it 1.96 times as large.
    if (isPlayers) topViewMark->size *= kPlayersMark;
}

void CarFX::SetCursorColor(Color color) {
    // Inactive sprites are included, because the mark may be coloured while it is hidden.
    for (SpriteView* sprite : groundCursor->GetAllBelow<SpriteView>(SceneObject::Including::Inactive)) {
        sprite->color = color;
    }
}

void CarFX::PulseGroundCursor() {
    constexpr float kWider = 1.5f;
    // A pulse still under way would otherwise go on changing the scale against the new one.
    KillTweens(*groundCursor);
    groundCursor->SetLocalScale({kWider, 1, kWider});
    ScaleTo(*groundCursor, {1, 1, 1}, 0.45f).SetEase(Ease::OutCubic);
}

void CarFX::EnableDriveModeTrailEmission(bool value) {
    for (const auto& trail : driveModeTrail) trail->emits = value;
}

void CarFX::EnableRainParticles(Weather current) {
    const float rate = current == Weather::HeavyRain ? 48.0f : current == Weather::LittleRain ? 24.0f : 0.0f;
    for (const auto& spray : rainParticles) {
        // The rate is set even if the spray already plays, so heavy rain turns to light without a
        // restart.
        spray->rate = rate;
        SetPlaying(*spray, rate > 0);
    }
}

void CarFX::SetSpeed(float speed) {
    for (const auto& spray : rainParticles) spray->startColor.a = std::clamp(speed / kFullSpray, 0.0f, 1.0f);
}

void CarFX::ShineFromLampsOf(const CarLiverySwapper& car) {
    // So that the body cuts nothing off.
    constexpr float kBefore = 0.08f;
    for (const auto& glow : lampGlows) {
        const Vector3 corner = glow->LocalPose().position;
        const auto lamps = car.LampsTowards(corner);
        // The lamps are sought from where the glow stands, so it must already be at its own end
        // and side. The sign of its z pushes it outwards: forwards at the front, backwards at the
        // rear.
        if (lamps) glow->SetLocalPosition(*lamps + Vector3{0, 0, std::copysign(kBefore, corner.z)});
    }
}

// By night the tyres' pale smoke would shine, while the masts' lamps catch spray, and black smoke before a black sky
// would be none.
void CarFX::ShadeSmoke(bool isNight) {
    const auto shade = [isNight](ParticleEmitter& emitter, float brightness) {
        // By day the factor is 1, which also undoes an earlier shading.
        const float shown = isNight ? brightness : 1;
        emitter.startColor = {shown, shown, shown, 1};
    };
    for (const auto& smoke : smokeBurnTires) shade(*smoke, 0.4f);
    // This puts the spray's opacity back to 1 as well, until SetSpeed is next called.
    for (const auto& spray : rainParticles) shade(*spray, 0.85f);
    shade(*smokeDamagedMotor, 0.75f);
    shade(*smokeBroken, 3);
}

void CarFX::PlayPushToPassFX(bool value) {
    // Another charge makes it longer.
    if (value) pushToPassFX->Stop();
    // After the stop above, SetPlaying finds the emitter idle and starts it from the beginning;
    // without that, a second charge would change nothing.
    SetPlaying(*pushToPassFX, value);
    chevron->SetEnabled(!value);
}

void CarFX::PlayBrokenCarFX(bool value) {
    if (value) PlayNearBrokenCarFX(false);
    SetPlaying(*smokeBroken, value);
}

void CarFX::PlayNearBrokenCarFX(bool value) { SetPlaying(*smokeDamagedMotor, value); }

void CarFX::PlayBurnTireCarFX(bool value) {
    for (const auto& smoke : smokeBurnTires) SetPlaying(*smoke, value);
}

} // namespace torvane
