/*
 * Lets a card be carried as a copy that hangs under the finger while its tile stays behind, pale.
 * Lift makes the copy, notes the carrier for the whole world and tells the slots; OnDrag moves it.
 * PutBack undoes this, whether the finger lets go, the screen goes or somebody else ends the
 * carrying. Only one card can be in the air at a time.
 */
#include "cards/screens/Draggable.h"

#include "core/audio/SoundManager.h"
#include "core/events/EventService.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/Resources.h"
#include "engine/scene/Template.h"
#include "engine/scene/motion/ObjectMotion.h"
#include "engine/ui/Canvas.h"

#include <numbers>

namespace torvane {

COMPONENT(Draggable)

namespace {

constexpr float kPale = 0.25f;
// Also what a lesson has lifted.
constexpr int kAboveAll = 13;

struct CarriedCard {
    Ref<Draggable> card;
};

// The group is added at the first need and stays on the tile.
CanvasGroup& GroupOf(SceneObject& tile) {
    auto* group = tile.Get<CanvasGroup>();
    return group ? *group : tile.Add<CanvasGroup>();
}

// A tile may have a canvas of its own, but gets pale.
SceneObject& CanvasAround(SceneObject& tile) {
    SceneObject* above = tile.Parent();
    while (!above->Get<Canvas>() && above->Parent()) above = above->Parent();
    // If no canvas is found on the way up, this is the topmost object.
    return *above;
}

SceneObject& CopyOf(const char* layout, SceneObject& parent) {
    return Copy(*System<Resources>().Load<Template>(layout), &parent);
}

} // namespace

Draggable* Draggable::Carried() { return System<CarriedCard>().card.Get(); }

// The first frame's movement is only a few pixels, so the way from where the touch began counts.
bool Draggable::IsLifted(const PointerEvent& event) const {
    if (!Tile().ShowsCard() || Tile().GetItem()->ItemType() == InventoryItem::EMPTY) return false;
    // A second finger can't lift another card while one is carried.
    if (Carried() || (mayLift && !mayLift())) return false;
    constexpr float kFlattest = std::numbers::pi_v<float> / 6;
    const Vector2 way = event.position - event.start;
    // A card in a list needs an angle of at least 30 degrees: 100 across and 60 up make 31 and
    // lift it, 100 and 50 make 27 and leave the movement to the list. Downwards the angle is
    // negative, so it is never enough.
    return Tile().isSlotItem || std::atan2(way.y, std::abs(way.x)) >= kFlattest;
}

bool Draggable::OnBeginDrag(const PointerEvent& event) {
    if (!IsLifted(event)) return false;
    Lift();
    // Brings the copy to the finger at once instead of with the next movement.
    OnDrag(event);
    return true;
}

void Draggable::Lift() {
    constexpr float kSeconds = 0.12f;
    SceneObject& holder = CopyOf("Prefabs/Garage/CardHolder", CanvasAround(Object()));
    auto& card = *CopyOf("Prefabs/Cards/Tile", holder).Get<ItemController>();
    card.SetItem(Tile().GetItem());
    lifted(card);
    holder.Add<Canvas>().order = kAboveAll;
    auto& group = holder.Add<CanvasGroup>();
    // The copy lies under the finger and would otherwise keep touches from the slots below.
    group.blocksTouches = group.isInteractable = false;
    m_holder = holder.Get<Rectangle>();
    // Read before the scale is set to 1, as the copy then changes from 1 to this size.
    const Vector3 size = holder.LocalPose().scale;
    holder.SetLocalScale({1, 1, 1});
    ScaleTo(holder, size, kSeconds);
    GroupOf(Object()).alpha = kPale;
    // Noted before the event goes out, so that listeners already find the card with Carried.
    System<CarriedCard>().card = this;
    EventService::Raise(OnCardToPlaceSelected{Tile().GetItem()});
    System<SoundManager>().PlaySound("Card_Select", 1);
}

void Draggable::OnDrag(const PointerEvent& event) {
    if (!m_holder) return;
    const auto& canvas = *m_holder->Object().Parent()->Get<Rectangle>();
    // Counted from the canvas's centre: if it runs from 0 to 1000 and the finger is at 700, the
    // card is at 200.
    m_holder->position = canvas.ToLocal(event.position) - canvas.LocalRect().Center();
}

void Draggable::OnEndDrag(const PointerEvent& event) {
    if (!IsDragging()) return;
    // Whoever has taken it has taken it out of the air already.
    PutBack();
    // Comes after PutBack, so listeners find nothing in the air any more. Half way up the screen
    // is 0.5.
    letGo(event.position.y / World::Current().screen.Size().y);
}

void Draggable::PutBack() {
    // A second call does nothing, so closing the screen after a drop neither raises the event nor
    // plays the sound again.
    if (!m_holder) return;
    Destroy(m_holder->Object());
    m_holder = {};
    System<CarriedCard>().card = {};
    GroupOf(Object()).alpha = 1;
    // Slots that waited for it don't any more.
    EventService::Raise(OnCardPlacementDone{});
    System<SoundManager>().PlaySound("Card_Select", 1);
}

} // namespace torvane
