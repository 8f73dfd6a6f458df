/*
 * Shows one card or one slot by switching parts of the layout on and off. m_look says which state
 * the tile is in, and ShowLook brings the parts in line with it. SetItem fills in a card, while
 * ShowSlot makes it a locked or empty slot. ToggleReplaceable makes it wait with a pulsing border
 * until Handle hears that a card was placed, and Handle then returns to the look from before.
 */
#include "cards/screens/ItemController.h"

#include "cards/items/FakeCardLevel.h"
#include "cards/screens/CardLook.h"
#include "core/events/EventService.h"
#include "engine/base/EnumNames.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/Motion.h"
#include "player/record/UserService.h"

namespace torvane {

COMPONENT(ItemController, "Rectangle")

namespace {

void Show(const Ref<SceneObject>& object, bool isShown) {
    if (object) object->SetActive(isShown);
}

} // namespace

void ItemController::OnCreated() {
    AbstractItemController::OnCreated();
    System<EventService>().AddListener<ItemController, OnCardPlacementDone>(*this, &ItemController::Handle);
}

// A tile that was told to wait while it was inactive has no pulse yet, so it begins here.
void ItemController::OnEnabled() {
    if (m_look == Look::Waiting) StartRoutine(Feedback(), "feedback");
}

void ItemController::ShowLook(Look look) {
    m_look = look;
    // A slot that holds a card keeps it in view while it waits; a locked or empty one has none to
    // show.
    Show(content, look == Look::Card || (look == Look::Waiting && m_lookBefore == Look::Card));
    Show(slotLockedBackground, look == Look::Locked);
    Show(noCardBackground, look == Look::Empty);
    if (selectionBorder) selectionBorder->Object().SetActive(look == Look::Waiting);
}

void ItemController::ShowSlot(Look look, std::shared_ptr<Item> expecteditem) {
    m_item = std::move(expecteditem);
    // Without this the border would go on pulsing for a wait that is over.
    StopRoutines("feedback");
    ShowLook(look);
}

void ItemController::SetItem(std::shared_ptr<Item> shown, bool openFromInventory) {
    m_item = std::move(shown);
    StopRoutines("feedback");
    // Comes before UpdateInformation, which does nothing unless the look is Card.
    ShowLook(Look::Card);
    HideCount();
    ShowName();
    face->Show(*m_item);
    UpdateInformation(openFromInventory);
}

void ItemController::ShowName() {
    // Includes jokers, which share the blueprint's layout. UpdateInformation tells the two apart.
    const bool isCar = m_item->ItemType() == InventoryItem::CAR || m_item->ItemType() == InventoryItem::JOKER;
    Show(baseParent, !isCar);
    Show(blueprintParent, isCar);
    Show(categoryParent, isCar);
    if (isCar) {
        if (carName) carName->SetKey("ItemType." + m_item->Name());
        if (category) category->SetKey("CarCategory." + std::to_string(m_item->GTcategory()));
    } else if (cardName) {
        cardName->SetKey("ItemSubCat." + std::string(EnumName(m_item->ItemSubCategory())));
    }
}

void ItemController::UpdateInformation(bool openFromInventory) {
    // A locked or empty slot may have no item at all, so nothing below may run for it.
    if (m_look != Look::Card) return;
    const bool isOwned = System<UserService>().Inventory.HasItem(m_item->Id());
    const bool isCar = m_item->ItemType() == InventoryItem::CAR;
    const bool isJoker = m_item->ItemType() == InventoryItem::JOKER;
    // Cars and jokers have no level, so theirs stays blank; a card that the player lacks shows
    // "-".
    if (cardLevel) cardLevel->SetText(isCar || isJoker ? "" : isOwned ? std::to_string(GetFakeLevel(*m_item)) : "-");
    UpdateNewMark();
    UpdateCardUse();
    if (progress) isOwned ? progress->Show(*m_item) : progress->ShowNotOwned(*m_item);
    ShowProgress(!isJoker);
    face->ShowBuilt(*m_item, static_cast<float>(m_item->Count()), m_item->CardThreshold);
    // Cars are never darkened, and other cards only when the caller says that this is the
    // inventory. The shadow is there whenever the filter isn't.
    const bool isDark = !isOwned && !isCar && openFromInventory;
    Show(notOwnedFilter, isDark);
    Show(shadow, !isDark);
    if (!stats) return;
    stats->Object().SetActive(!isCar && !isJoker);
    if (!isCar && !isJoker) stats->Show(*m_item);
}

void ItemController::ToggleReplaceable(std::function<void(Item&)> callBack) {
    m_slotCallBack = std::move(callBack);
    // A second call during the wait must not store Waiting as the look to return to, or Handle
    // could never end the wait.
    if (m_look != Look::Waiting) m_lookBefore = m_look;
    ShowLook(Look::Waiting);
    StopRoutines("feedback");
    // An inactive tile leaves the start to OnEnabled.
    if (IsActive()) StartRoutine(Feedback(), "feedback");
}

Routine ItemController::Feedback() {
    constexpr float kBright = 0.3f;
    constexpr float kDim = 0.05f;
    constexpr float kSeconds = 0.19f;
    constexpr double kPause = 0.25;
    if (!selectionBorder) co_return;
    selectionBorder->color.a = kBright;
    // Fades to dim and to bright in turn without end; StopRoutines("feedback") is what stops it.
    // Comparing floats exactly works because alpha only takes these two constants.
    for (float alpha = kDim;; alpha = alpha == kDim ? kBright : kDim) {
        co_await Seconds(kPause);
        co_await FadeTo(*selectionBorder, alpha, kSeconds);
    }
}

// A card has found its slot, here or elsewhere: all stop waiting.
void ItemController::Handle(const OnCardPlacementDone& news) {
    if (m_look != Look::Waiting) return;
    StopRoutines("feedback");
    ShowLook(m_lookBefore);
    // Taken out before it is called, so it runs once at most and may itself call ToggleReplaceable
    // with a new one. If the card went to another slot, it is dropped unheard.
    const auto callback = std::exchange(m_slotCallBack, nullptr);
    if (callback && news.item && news.slot == SlotID) callback(*news.item);
}

void ItemController::SetCount(int32_t count) {
    Show(countParent, true);
    if (!cardRewardCount) return;
    // The colour comes from the item, so SetItem goes first. It also hides the count, which would
    // undo an earlier call.
    cardRewardCount->color = CardLook::ColorOf(*m_item);
    cardRewardCount->SetText(std::to_string(count) + "<sprite name=\"CARDCOUNT\">");
}

void ItemController::HideCount() { Show(countParent, false); }

void ItemController::HideStats() {
    if (stats) stats->Object().SetActive(false);
}

void ItemController::ShowProgress(bool shown) {
    if (progress) progress->Object().SetActive(shown);
}

void ItemController::ShowNew(bool shown) { Show(newImage, shown); }

void ItemController::Clickable(bool on) {
    if (button) button->SetEnabled(on);
}

} // namespace torvane
