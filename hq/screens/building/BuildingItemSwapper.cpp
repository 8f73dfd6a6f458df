/*
 * Lets the player choose a card for a slot, and shows beforehand what it would change in the sums.
 * OpenFromSlot sets m_slot, from which GenerateInformation builds the row, the sums and the list
 * of cards. Cards are placed with the equip button or by dropping them on a slot, and rest when
 * carried down. News of placements and upgrades marks the screen as stale, and OnLateFrame then
 * builds it again. Lessons limit which slot may change and how the chooser closes.
 */
#include "hq/screens/building/BuildingItemSwapper.h"

#include "cards/rules/StatLines.h"
#include "core/audio/SoundManager.h"
#include "core/config/Configuration.h"
#include "core/events/EventService.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/Canvas.h"
#include "hq/rules/BuildingLessons.h"
#include "hq/rules/CardLists.h"
#include "hq/rules/LaboratoryJobs.h"
#include "hq/screens/BuildingLook.h"
#include "hq/screens/building/DropZone.h"

namespace torvane {

COMPONENT(BuildingItemSwapper, "Rectangle")

void BuildingItemSwapper::OnCreated() {
    EventService& events = System<EventService>();
    events.AddListener(*this, &BuildingItemSwapper::HearCardClicked);
    events.AddListener(*this, &BuildingItemSwapper::HearChange<OnCardPlacementDone>);
    events.AddListener(*this, &BuildingItemSwapper::HearChange<OnCardUpgraded>);
    coverFlow->highlighted.Add(*this, [this](ItemController&) { UpdateStats(); });
    for (const auto& slot : slots) AllowCarrying(*slot);
}

// Lessons lead to one slot, and the others keep their cards.
void BuildingItemSwapper::AllowCarrying(SlotController& slot) {
    // This runs once for each tile, but SetSlot gives the tile other slots later. So the callbacks
    // keep the controller and ask for its slot when they fire.
    auto& card = slot.Object().Add<Draggable>();
    card.mayLift = [&slot] {
        return BuildingLessons::MayCloseChooser() && !LaboratoryJobs::IsClosed(slot.Slot().department);
    };
    card.letGo.Add(*this, [this, &slot](float height) { LetRest(slot.Slot(), height); });
    auto& zone = slot.Object().Add<DropZone>();
    zone.dropped.Add(*this, [this, &slot](const auto& carried) { TakeCard(slot.Slot(), carried); });
    zone.hovered.Add(*this, [this, &slot](const auto& carried) {
        // With no card above the zone, the sums go back to those of the middle card. Over a slot
        // that can't take the card they stay as they are.
        if (!carried) return UpdateStats();
        const bool canGoThere = m_table.IsOpen(slot.Slot()) && m_table.Takes(slot.Slot(), *carried);
        if (canGoThere) ShowChange(slot.Slot(), carried);
    });
}

// Within the row cards change places. Its sums are those of the whole row, but of a seat only those of its driver.
void BuildingItemSwapper::ShowChange(const DepartmentSlot& slot, const std::shared_ptr<Item>& carried) {
    const std::shared_ptr<Item> there = m_table.CardIn(slot);
    // A used card merely changes places, so it is tested against itself and the sums stay. A new
    // one is tested against the card that it would replace.
    if (!m_slot->IsSeat()) return TestBonusValue(carried, carried->IsUsed ? carried : there);
    const std::shared_ptr<Item> chosen = m_table.CardIn(*m_slot);
    // Say the chosen seat holds A and the other B. Carrying C to the chosen seat tests C for A.
    // Carrying A to the other brings B here, so B is tested for A. Carrying C to the other leaves
    // A here, and A for A changes nothing.
    if (&slot == m_slot) return TestBonusValue(carried, chosen);
    TestBonusValue(carried == chosen ? there : chosen, chosen);
}

// Hidden containers are skipped, since GenerateInformation computes sums just for those that it
// shows.
void BuildingItemSwapper::TestBonusValue(const std::shared_ptr<Item>& newItem, const std::shared_ptr<Item>& oldItem) {
    for (const auto& stats : statControllers) {
        if (stats->Object().IsSelfActive()) stats->TestBonusValue(newItem, oldItem);
    }
}

void BuildingItemSwapper::TakeCard(const DepartmentSlot& slot, const std::shared_ptr<Item>& card) {
    const bool isLesson = !BuildingLessons::MayCloseChooser();
    // Slots are compared by address, so a lesson takes a card for the chosen slot and no other. A
    // refused card ends the method before the sound, and before the lesson hears of a choice.
    if (isLesson && &slot != m_slot) return;
    if (!System<DepartmentSlots>().Equip(slot, card)) return;
    System<SoundManager>().PlaySound("Card_Equip", 1);
    if (!isLesson) return;
    BuildingLessons::HearChosen();
    Close();
}

// The height is compared with 0.2: let go at 0.1 the card leaves its slot, at 0.3 it stays. A
// driver can't be taken out of his seat this way, just replaced.
void BuildingItemSwapper::LetRest(const DepartmentSlot& slot, float height) {
    constexpr float kBelow = 0.2f;
    const std::shared_ptr<Item> card = m_table.CardIn(slot);
    if (card && height < kBelow && !slot.IsSeat()) System<UserService>().RemoveItemFromSlot(card);
}

// A slot that isn't open is ignored. The address is kept beyond this call and after closing, so
// the slot must outlive both. It has to be set before GenerateInformation, which reads it
// throughout.
void BuildingItemSwapper::OpenFromSlot(const DepartmentSlot& slot) {
    if (!m_table.IsOpen(slot)) return;
    m_slot = &slot;
    Object().SetActive(true);
    cancelButton->Object().SetActive(BuildingLessons::MayCloseChooser());
    title->SetText(BuildingLook::Name(slot.department));
    marks->color = Configuration::GetBuildingColors(slot.building).front();
    GenerateInformation();
}

// For a seat the row joins the seats of both drivers, so that one can be carried to the other.
DepartmentSlots::Slots BuildingItemSwapper::Row() const {
    if (!m_slot->IsSeat()) return m_table.SlotsOf(m_slot->department);
    return {m_table.SeatOf(BuildingType::FIRST_DRIVER), m_table.SeatOf(BuildingType::SECOND_DRIVER)};
}

// The flag is cleared first, so that news arriving during the work asks for another round. Slots
// must be set before HighlightCard, which looks for the chosen one among them, and sums computed
// before UpdateInventory, which tests the middle card against them.
void BuildingItemSwapper::GenerateInformation() {
    m_isStale = false;
    const BuildingBadges badges = BuildingBadges::Of(m_slot->building);
    const DepartmentSlots::Slots row = Row();
    for (size_t i = 0; i < slots.size(); ++i) {
        slots[i]->Object().SetActive(i < row.size());
        if (i >= row.size()) continue;
        slots[i]->SetSlot(*row[i]);
        slots[i]->InitialiseSlot(badges);
        // Clicks on a tile in this mode are answered here, and passed over by
        // BuildingUIController.
        slots[i]->Tile().IsInSwapMode = true;
    }
    const std::vector<BuildingType> shown = ShownStats();
    for (size_t i = 0; i < statControllers.size(); ++i) {
        statControllers[i]->Object().SetActive(i < shown.size());
        if (i < shown.size()) statControllers[i]->ComputeStats(shown[i]);
    }
    HighlightCard();
    UpdateInventory();
}

std::vector<BuildingType> BuildingItemSwapper::ShownStats() const {
    using enum BuildingType;
    // Training is asked first, as it shows two sums. A driver's other departments show their own,
    // and the rest that of the whole building, except research, which has none and so hides all
    // containers.
    if (m_slot->department == TRAINING) return {FIRST_DRIVER, SECOND_DRIVER};
    if (m_slot->building == DRIVER) return {m_slot->department};
    return m_slot->building == RESEARCH ? std::vector<BuildingType>() : std::vector{m_slot->building};
}

// Resets the other slots too, as one of them may have been chosen before. The chosen one is drawn
// one step above this screen's canvas, so with order 5 it gets 6. A hidden tile can still hold a
// slot from an earlier row, hence the test for being active.
void BuildingItemSwapper::HighlightCard() {
    constexpr float kLarge = 1.1f;
    constexpr float kOthers = 0.5f;
    for (const auto& slot : slots) {
        const bool isChosen = slot->Object().IsSelfActive() && slot->Shows(*m_slot);
        slot->Tile().ToggleHighlight(isChosen);
        const float scale = isChosen ? kLarge : 1;
        slot->Object().SetLocalScale({scale, scale, 1});
        slot->Object().Get<Canvas>()->order = isChosen ? Object().Get<Canvas>()->order + 1 : 0;
        slot->Tile().content->Get<CanvasGroup>()->alpha = isChosen ? 1 : kOthers;
        if (isChosen) arrow->SetParent(&slot->Object(), SceneObject::Keeping::LocalPose);
    }
}

void BuildingItemSwapper::UpdateInventory() {
    // The list starts at its first card. An empty one has no middle card, and UpdateStats then
    // hides the name and values.
    const ItemList cards = CardLists::ForSlot(*m_slot);
    coverFlow->InitializeCards(cards, cards.empty() ? nullptr : cards.front());
    UpdateStats();
}

std::shared_ptr<Item> BuildingItemSwapper::MiddleCard() const {
    const ItemController* card = coverFlow->HighlightedInventoryCard();
    return card ? card->GetItem() : nullptr;
}

void BuildingItemSwapper::UpdateStats() {
    // The cover flow is connected from OnCreated on, but there is no slot until the first
    // OpenFromSlot.
    if (!m_slot) return;
    const std::shared_ptr<Item> card = MiddleCard();
    NameCard(card.get());
    // In a lesson it is the only way out.
    equipButton->isInteractable = card || !BuildingLessons::MayCloseChooser();
    TestBonusValue(card, m_table.CardIn(*m_slot));
}

void BuildingItemSwapper::NameCard(const Item* card) {
    cardName->Object().SetActive(card);
    cardValues->Object().SetActive(card);
    if (!card) return;
    cardName->SetKey("ItemType." + card->Name());
    std::string values;
    for (const StatLine& line : StatLinesOf(*card)) {
        if (!values.empty()) values += "   ";
        values += line.value + " " + System<Texts>().Get(line.nameKey);
    }
    cardValues->SetText(values);
}

// A slot's tile chooses that slot, and the middle card goes to work. A click on another card of
// the list does nothing here.
void BuildingItemSwapper::HearCardClicked(const OnCardClicked& news) {
    if (!news.isInSwapMode || !IsActive()) return;
    if (auto* slot = news.tile->Object().Get<SlotController>()) return Choose(*slot);
    if (news.tile == coverFlow->HighlightedInventoryCard()) Swap();
}

// Another slot of the row, but never one that is still to be bought.
void BuildingItemSwapper::Choose(SlotController& slot) {
    if (slot.GetState() == SlotController::State::Locked) return;
    if (slot.Shows(*m_slot)) {
        if (slot.GetState() == SlotController::State::Filled) slot.Tile().OpenBigCard();
        return;
    }
    // Must be compared before m_slot changes. With equal filters the list stays, along with the
    // card in its middle, and just the sums are new.
    const bool takesTheSame = slot.Slot().filters == m_slot->filters;
    m_slot = &slot.Slot();
    HighlightCard();
    takesTheSame ? UpdateStats() : UpdateInventory();
}

// The lesson hears of the choice even if no card was placed, or it could not go on. `swapped`
// comes before Close, while the list's tile is still there for a listener to start a flight from.
void BuildingItemSwapper::Swap() {
    const std::shared_ptr<Item> card = MiddleCard();
    const bool isPlaced = card && System<DepartmentSlots>().Equip(*m_slot, card);
    BuildingLessons::HearChosen();
    if (isPlaced) swapped(*m_slot, *coverFlow->HighlightedInventoryCard());
    System<SoundManager>().PlaySoundCancel();
    Close();
}

void BuildingItemSwapper::Cancel() {
    if (!BuildingLessons::MayCloseChooser()) return;
    System<SoundManager>().PlaySoundCancel();
    Close();
}

// Doesn't ask the lessons, unlike Cancel: the building's screen must be able to close it when it
// goes itself.
void BuildingItemSwapper::Close() { Object().SetActive(false); }

// However many news came in a frame, the row is built once.
void BuildingItemSwapper::OnLateFrame() {
    if (m_isStale && m_slot) GenerateInformation();
}

} // namespace torvane
