/*
 * Draws one slot of a department on the tile beside it. SetSlot must come first and binds the
 * slot; InitialiseSlot may then run as often as needed, and works out from the player's cards
 * whether it is locked, empty or filled. The state it leaves behind serves twice: the next pass
 * compares with it to notice a purchase, and a carried card is refused while the slot is locked.
 */
#include "hq/screens/building/SlotController.h"

#include "core/events/EventService.h"
#include "engine/base/Contains.h"
#include "engine/base/EnumNames.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/motion/Timeline.h"
#include "hq/rules/Recycling.h"
#include "hq/screens/building/SlotPrice.h"
#include "ui/common/Pictures.h"

namespace torvane {

COMPONENT(SlotController, "Rectangle")

namespace {

// Such a part, or somebody who does that work. Neighbours that take any of many things show different ones.
std::shared_ptr<const Picture> PictureOfKind(const DepartmentSlot& slot) {
    constexpr size_t kNeighbours = 4;
    const std::string kind(EnumName(slot.filters.slotFilters.front().itemSubcategories.front()));
    // A part has a picture by the name of its kind. Where there is none, a card that passes the
    // slot's filters lends its own.
    if (auto part = System<Resources>().Find<Picture>("Pictures/Parts/" + kind)) return part;
    ItemList cards = System<DatabaseService>().GetAllItems();
    std::erase_if(cards, [&](const auto& card) { return !slot.filters.MatchesFilters(*card); });
    if (cards.empty()) return nullptr;
    if (cards.front()->IsHuman()) return PersonPicture(cards.front()->Id());
    std::erase_if(cards, [](const auto& card) { return card->IsHuman(); });
    const size_t place = static_cast<size_t>(slot.place) % kNeighbours;
    // Spreads four neighbours over the list: with 40 cards, places 0 to 3 take cards 0, 10, 20 and
    // 30, and place 4 begins again at 0. The index stays below the size even with a single card.
    return CardPicture(cards[place * cards.size() / kNeighbours]->Id());
}

} // namespace

void SlotController::OnCreated() {
    if (!tutorialName.empty()) Object().SetName(tutorialName);
    // Whatever cuts it short, the slot is open.
    auto* opening = Object().Get<Timeline>();
    if (opening) opening->stopped.Add(*this, [](Timeline& motion) { motion.Show(motion.Duration()); });
}

void SlotController::OnStarted() { System<EventService>().AddListener(*this, &SlotController::HearCarriedCard); }

void SlotController::HearCarriedCard(const OnCardToPlaceSelected& news) {
    // The news can arrive before a slot is bound or while the tile is hidden, so both are checked
    // before the slot is read.
    const bool isOpen = m_slot && IsActive() && m_state != State::Locked;
    if (isOpen && System<DepartmentSlots>().Takes(*m_slot, *news.item)) Tile().ToggleReplaceable(nullptr);
}

void SlotController::SetSlot(const DepartmentSlot& slot) {
    // Slots are compared by address and the pointer is kept, so the slot must outlive this
    // controller.
    if (m_slot == &slot) return;
    m_slot = &slot;
    m_state = State::Empty;
    Tile().SlotID = slot.number;
    Tile().isSlotItem = true;
    // The level's label is in one of two hands. It is swapped just when it is in the wrong one:
    // taken from the tile for a recycler slot, and given back when the controller moves to another
    // kind.
    if (slot.IsForRecycling() == !m_spareCopies) std::swap(m_spareCopies, Tile().cardLevel);
    if (shapes.empty()) return;
    const auto picture = PictureOfKind(slot);
    for (const Ref<Image>& shape : shapes) {
        shape->picture = picture;
        shape->Object().SetActive(picture != nullptr);
    }
}

void SlotController::InitialiseSlot(const BuildingBadges& badges) {
    const DepartmentSlots& slots = System<DepartmentSlots>();
    const std::shared_ptr<Item> card = slots.CardIn(*m_slot);
    // SetSlot starts from Empty, so a slot that is empty at first sight plays no purchase; just
    // the step from Locked to Empty does.
    const State before = std::exchange(m_state, !slots.IsOpen(*m_slot) ? State::Locked
                                                : card                 ? State::Filled
                                                                       : State::Empty);
    if (mark) mark->SetActive(false);
    switch (m_state) {
        case State::Locked:
            Tile().SetLocked();
            if (Tile().slotPrice) ShowSlotPrice(*Tile().slotPrice, *m_slot);
            break;
        case State::Empty:
            Tile().SetNoCardYet();
            if (before == State::Locked) ShowPurchase();
            if (plus) plus->color.a = Contains(badges.slotsToFill, m_slot) ? 1 : 0.4f;
            break;
        case State::Filled:
            Tile().SetItem(card);
            // This comes after SetItem, so that the picture and the hidden frame are what remains
            // of the two.
            if (card->IsHuman() && !m_slot->IsSeat()) ShowWithSurroundings(*card);
            if (m_slot->IsForRecycling()) {
                m_spareCopies->SetText("×" + std::to_string(Recycling::SpareCopies(*card)));
            } else if (mark) {
                ShowMark(*card, badges);
            }
            break;
    }
}

void SlotController::ShowPurchase() const {
    if (auto* opening = Object().Get<Timeline>(); opening && IsActive()) opening->Play();
}

// Such a picture fills the slot, however high it is.
void SlotController::ShowWithSurroundings(const Item& person) {
    Tile().face->face->picture = CardPicture(person.Id());
    Tile().face->frame->SetActive(false);
}

void SlotController::ShowMark(const Item& card, const BuildingBadges& badges) {
    // A better card at rest goes before a possible upgrade: when both hold, the icon is the one
    // for swapping.
    const bool isBeaten = Contains(badges.slotsToImprove, m_slot);
    mark->SetActive(isBeaten || (card.IsUpgradable() && !card.IsMaxLevel()));
    markIcon->icon = isBeaten ? "swap-horizontal" : "chevron-double-up";
}

} // namespace torvane
