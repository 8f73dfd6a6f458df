/*
 * Moves one card of an opened pack by tweens. FlipTowards brings it in and turns it as a routine
 * that can be awaited, FinishAnimCard shrinks it away, and Appear resets what an earlier flip may
 * have left behind before the card grows again.
 */
#include "cards/screens/CardAnimController.h"

#include "engine/scene/ComponentClass.h"
#include "engine/ui/Motion.h"

namespace torvane {

COMPONENT(CardAnimController, "Rectangle")

namespace {

void Flare(Image& light, float size, float growth, float seconds) {
    light.Object().SetActive(true);
    light.Object().SetLocalScale({1, 1, 1});
    ScaleTo(light.Object(), {size, size, 1}, growth);
    light.color.a = 1;
    // The light is held by reference until the fade ends, so it has to outlive the tween.
    FadeTo(light, 0, seconds).SetEase(Ease::OutQuad).OnComplete([&light] { light.Object().SetActive(false); });
}

} // namespace

Routine CardAnimController::FlipTowards(Vector2 from) {
    constexpr float kHalfTurn = 0.15f;
    constexpr float kFlash = 0.35f;
    SceneObject& object = Object();
    auto& place = *object.Get<Rectangle>();
    place.position = from;
    object.SetLocalScale({1, 1, 1});
    MoveTo(place, {}, 2 * kHalfTurn).SetEase(Ease::OutCubic);
    // Runs 0.36 s, a little longer than the two half turns of 0.15 s: the routine ends while the
    // card still settles.
    ScaleTo(object, {shownScale, shownScale, 1}, 2.4f * kHalfTurn).SetEase(Ease::OutBack, 2.2f);

    face->SetActive(false);
    back->SetActive(true);
    back->SetLocalScale({1, 1, 1});
    co_await ScaleTo(*back, {0, 1, 1}, kHalfTurn).SetEase(Ease::InQuad);
    // Back and face change places at zero width, where the swap can't be seen.
    back->SetActive(false);
    face->SetActive(true);
    face->SetLocalScale({0, 1, 1});
    Flare(*flash, 1.2f, 0.1f, kFlash);
    Flare(*flare, 3, 0.2f, 0.3f);
    co_await ScaleTo(*face, {1, 1, 1}, kHalfTurn).SetEase(Ease::OutQuad);
}

void CardAnimController::FinishAnimCard() {
    KillTweens(Object());
    ScaleTo(Object(), {0, 0, 1}, 0.2f).SetEase(Ease::InQuad).OnComplete([this] { Object().SetActive(false); });
}

void CardAnimController::Appear(float delay) {
    // Comes first: a flip still under way would go on to switch back and face after the reset.
    StopAllRoutines();
    for (const Tracked* target : {static_cast<Tracked*>(&Object()), static_cast<Tracked*>(face.Get())}) {
        KillTweens(*target);
    }
    for (const Ref<Image>& light : {flash, flare}) {
        KillTweens(*light);
        light->Object().SetActive(false);
    }
    back->SetActive(false);
    face->SetActive(true);
    face->SetLocalScale({1, 1, 1});
    Object().SetActive(true);
    Object().SetLocalScale({0, 0, 1});
    ScaleTo(Object(), {1, 1, 1}, 0.3f).SetEase(Ease::OutBack).SetDelay(delay);
}

} // namespace torvane
