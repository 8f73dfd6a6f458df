/*
 * Lifts chosen controls above a dark layer by changing the order of their canvases, and puts them
 * back later. Lift records what it changed in m_lifted, and Lower undoes it from that record.
 * Refresh runs after each change of the list and on late frames while something is lifted, and
 * decides from all entries whether the dark is shown. Since it reads each control, entries whose
 * control is gone must be dropped before it runs.
 */
#include "onboarding/screens/OnboardingOverlay.h"

#include "core/events/EventService.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/Button.h"
#include "onboarding/screens/OnboardingLight.h"
#include "race/hud/top/RaceOptionsMenu.h"
#include "ui/common/CoversHome.h"

#include <cmath>

namespace torvane {

COMPONENT(OnboardingOverlay)

namespace {

// Above the dark, below the front of the frame.
constexpr int kLiftedOrder = 12;

bool TakesTouches(const Component* component) {
    if (!component->IsActive()) return false;
    // A button is judged by its own switch alone, so a disabled one can't count as a mere pointer
    // handler below.
    if (const auto* button = dynamic_cast<const Button*>(component)) return button->isInteractable;
    return dynamic_cast<const PointerHandler*>(component) != nullptr;
}

bool CanBePressed(const SceneObject& control) {
    // One group that refuses touches, on the control or anywhere above it, is enough to make it
    // unpressable.
    for (const SceneObject* at = &control; at; at = at->Parent()) {
        const auto* group = at->Get<CanvasGroup>();
        if (group && !(group->isInteractable && group->blocksTouches)) return false;
    }
    return control.VisitBelow(SceneObject::Including::Active, [](const SceneObject& object) {
        return std::ranges::any_of(object.Components(), TakesTouches);
    });
}

// Bright for half of the time, then down and up again.
float BlinkAlpha(float share) {
    // The pieces meet: 1 at 0.5, 0.3 from 0.7 to 0.8, and 1 again at the end.
    if (share < 0.5f) return 1;
    if (share < 0.7f) return 2.75f - 3.5f * share;
    return share < 0.8f ? 0.3f : 0.3f + 3.5f * (share - 0.8f);
}

} // namespace

void OnboardingOverlay::Lift(SceneObject& control, const OnboardingGuide::Light& light) {
    // A control lifted twice would otherwise have two entries, and the second would keep the
    // lifted order as its former one.
    PutBack(control);
    System<EventService>().AddListener(*this, &OnboardingOverlay::HearResults);
    Lifted lifted{.control = control, .canvas = control.Get<Canvas>(), .isAlone = light.isAlone};
    if (!lifted.canvas) lifted.canvas = control.Add<Canvas>();
    lifted.formerOrder = std::exchange(lifted.canvas->order, kLiftedOrder);
    if (light.hasFrame) {
        lifted.frame = Copy(*lightFrame, &Object());
        lifted.frame->Get<OnboardingLight>()->Follow(control, light.hasHand);
    }
    if (light.blinks) {
        lifted.blinking = control.Get<CanvasGroup>();
        if (!lifted.blinking) lifted.blinking = control.Add<CanvasGroup>();
        // All blinking controls share this time, so they start again together, bright.
        m_blinkTime = 0;
    }
    m_lifted.push_back(std::move(lifted));
    Refresh();
}

// A canvas without an order of its own shows its object among the others, so it can stay for the next time.
void OnboardingOverlay::Lower(const Lifted& lifted) {
    if (lifted.canvas) lifted.canvas->order = lifted.formerOrder;
    // The blink may have been stopped while dim.
    if (lifted.blinking) lifted.blinking->alpha = 1;
    if (lifted.frame) Destroy(*lifted.frame);
}

void OnboardingOverlay::PutBack(const SceneObject& control) {
    std::erase_if(m_lifted, [&](const Lifted& lifted) {
        // Entries whose control is gone are cleared along with the one asked for.
        const bool isMeant = !lifted.control || lifted.control == &control;
        if (isMeant) Lower(lifted);
        return isMeant;
    });
    Refresh();
}

void OnboardingOverlay::PutBackAll() {
    // The list is emptied first, and the entries are lowered from the copy taken out of it.
    for (const Lifted& lifted : std::exchange(m_lifted, {})) Lower(lifted);
    hand->Stop();
    bubble->Object().SetActive(false);
    Refresh();
}

bool OnboardingOverlay::IsLifting(const SceneObject* except) const {
    // Without an exception, any control that still exists counts.
    return std::ranges::any_of(
        m_lifted, [except](const Lifted& lifted) { return lifted.control && !(lifted.control == except); });
}

void OnboardingOverlay::OnLateFrame() {
    if (m_lifted.empty()) return;
    std::erase_if(m_lifted, [](const Lifted& lifted) {
        // Its frame belongs to the overlay and outlives the control, so it has to be destroyed
        // here.
        if (!lifted.control) Lower(lifted);
        return !lifted.control;
    });
    Blink();
    Refresh();
}

void OnboardingOverlay::Blink() {
    constexpr float kBlinksPerSecond = 2;
    m_blinkTime += kBlinksPerSecond * World::Current().clock.FrameTime();
    for (const Lifted& lifted : m_lifted) {
        // Only the fraction counts: at two blinks per second each lasts 0.5 s, of which 0.25 s are
        // bright.
        if (lifted.blinking) lifted.blinking->alpha = BlinkAlpha(m_blinkTime - std::floor(m_blinkTime));
    }
}

// It is never dark without something to press.
void OnboardingOverlay::Refresh() {
    bool isAnyAlone = false;
    const bool hasSettings = World::Current().Find<RaceOptionsMenu>();
    for (const Lifted& lifted : m_lifted) {
        const bool isCovered = hasSettings || CoversHome::IsHiding(*lifted.control);
        // Under another screen or the race options the control takes its former order again, or it
        // would show through what covers it. The entry stays, so it is lifted once more when the
        // cover goes.
        lifted.canvas->order = isCovered ? lifted.formerOrder : kLiftedOrder;
        if (lifted.frame) lifted.frame->SetActive(lifted.control->IsActive() && !isCovered);
        // One control that is meant to stand alone, uncovered and pressable, is enough for the
        // dark. Those lifted without that wish never cause it.
        isAnyAlone = isAnyAlone || (lifted.isAlone && !isCovered && CanBePressed(*lifted.control));
    }
    dark->SetActive(isAnyAlone);
}

} // namespace torvane
