/*
 * Moves a copy of a card's tile from one tile to another while the content of the slot is kept
 * invisible. The end of the flight switches the object off, and OnDisabled then lands it, so a
 * flight cut short by a closing screen cleans up the same way.
 */
#include "hq/screens/building/FlyingCard.h"

#include "engine/scene/ComponentClass.h"
#include "engine/ui/Motion.h"

namespace torvane {

COMPONENT(FlyingCard, "ItemController")

void FlyingCard::Fly(const ItemController& from, const ItemController& slot) {
    constexpr float kSeconds = 0.35f;
    // Switching off first lands a flight still under way, which gives its slot back before another
    // is taken.
    Object().SetActive(false);
    Object().SetActive(true);
    Object().Get<ItemController>()->SetItem(from.GetItem());
    m_slot = slot.content->Get<CanvasGroup>();
    if (m_slot) m_slot->alpha = 0;

    auto& own = *Object().Get<Rectangle>();
    const Rectangle& around = *Object().Parent()->Get<Rectangle>();
    const auto placeOf = [&](const ItemController& tile) {
        return around.ToLocal(tile.Object().Get<Rectangle>()->ScreenRect().Center()) - around.LocalRect().Center();
    };
    const auto sizeOf = [&](const ItemController& tile) {
        // Scale that makes this tile as high as the other on screen: 300 pixels at a unit scale of
        // 2 are 150 units, and with an own height of 100 that gives 1.5.
        const float size = tile.Object().Get<Rectangle>()->ScreenRect().height / Canvas::UnitScale() / own.size.y;
        return Vector3{size, size, 1};
    };
    own.position = placeOf(from);
    Object().SetLocalScale(sizeOf(from));
    MoveTo(own, placeOf(slot), kSeconds).SetEase(Ease::InOutCubic);
    ScaleTo(Object(), sizeOf(slot), kSeconds).SetEase(Ease::InOutCubic).OnComplete([this] {
        Object().SetActive(false);
    });
}

void FlyingCard::Land() {
    // The move runs on the rectangle and the scaling on the object, so both have to be stopped.
    KillTweens(*Object().Get<Rectangle>());
    KillTweens(Object());
    if (m_slot) m_slot->alpha = 1;
    m_slot = nullptr;
}

} // namespace torvane
