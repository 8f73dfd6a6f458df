/*
 * Runs the strip in which a car, a livery or a paint is picked. Cards and paints share it, so
 * filling one list clears the other. m_isOpen says where the strip is heading rather than where it
 * is, so new content needs no second slide and a closing strip can turn back. Tabs and covered
 * parts return in OnDisabled, after the slide down or when something else switches the strip off.
 */
#include "garage/screens/workshop/MiniInventoryController.h"

#include "cards/screens/Draggable.h"
#include "core/config/Configuration.h"
#include "core/content/RacingContent.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/Motion.h"
#include "garage/rules/GarageManager.h"
#include "garage/rules/LiverySale.h"
#include "ui/common/home/BottomPanelController.h"

#include <numeric>

namespace torvane {

COMPONENT(StripCard)
COMPONENT(StripCards)
COMPONENT(ColorSelectionButton)
COMPONENT(PaintSwatches)
COMPONENT(MiniInventoryController, "CanvasGroup")

namespace {

constexpr float kSeconds = 0.25f;

} // namespace

void StripCard::OnCreated() {
    // Above the strip begins the podium.
    constexpr float kPodium = 0.4f;
    auto& draggable = *Object().Get<Draggable>();
    draggable.mayLift = [this] { return Data().isOwned; };
    // In the same livery.
    draggable.lifted.Add(*this,
                         [this](const ItemController& card) { card.face->paint->picture = tile->cardImage->picture; });
    // Let go at 0.5, the card counts as tapped; at 0.4 or lower nothing is chosen.
    draggable.letGo.Add(*this, [this](float height) {
        if (height > kPodium) OnElementClicked(*this);
    });
}

// Another finger may have chosen another list while this one carries a card.
void StripCard::UpdateElement() {
    Object().Get<Draggable>()->PutBack();
    const auto& [car, livery, isOwned, isShown] = Data();
    tile->SetItem(car, livery, isOwned);
    chosen->SetActive(isShown);
    // Livery 0 stands for the car itself, which is then judged by IsUsed.
    used->SetActive(livery ? isOwned && livery == System<GarageManager>().LiveryOf(car->Id()) : car->IsUsed);
    Interactable = !isShown;
}

void ColorSelectionButton::UpdateElement() {
    colorPreview->color = System<Configuration>().carPaintColors.at(static_cast<size_t>(Data()));
}

void MiniInventoryController::OnCreated() {
    // Passes on a copy, as a listener may refill the strip and thereby change the card's own data.
    cards->OnElementClicked.Add(*this, [this](const StripCards::Element& card) { chosen(StripChoice(card.Data())); });
}

void MiniInventoryController::ShowLiveryInventory(const std::shared_ptr<Item>& car, int32_t shownLivery) {
    std::vector<StripChoice> choices;
    for (const int32_t livery : System<RacingContent>().cars.Get(car->Id()).Liveries) {
        const LiverySale sale(livery);
        if (sale.IsShown()) choices.push_back({car, livery, sale.canBeWorn, livery == shownLivery});
    }
    Show(std::move(choices));
}

void MiniInventoryController::ShowCarInventory(int32_t category, const Item& shownCar) {
    std::vector<StripChoice> choices;
    for (const auto& card : System<UserService>().Inventory.Items) {
        if (card->ItemType() != InventoryItem::CAR || card->GTcategory() != category) continue;
        const bool isOwned = System<GarageManager>().IsPurchased(card->Id());
        choices.push_back({card, 0, isOwned, card->Id() == shownCar.Id()});
    }
    // Keeps the inventory's order within both groups: with only B and D owned, A B C D becomes B D
    // A C.
    std::ranges::stable_partition(choices, &StripChoice::isOwned);
    Show(std::move(choices));
}

void MiniInventoryController::Show(std::vector<StripChoice> choices) {
    paints->Clear();
    // Has to be read before the list is moved away below.
    noCardMessage->SetActive(choices.empty());
    cards->SetItems(std::move(choices));
    SlideIn();
}

void MiniInventoryController::ShowColorInventory() {
    cards->Clear();
    noCardMessage->SetActive(false);
    std::vector<int32_t> places(System<Configuration>().carPaintColors.size());
    std::iota(places.begin(), places.end(), 0);
    paints->SetItems(std::move(places));
    SlideIn();
}

void MiniInventoryController::SlideIn() {
    if (std::exchange(m_isOpen, true)) return;
    Object().Get<CanvasGroup>()->isInteractable = true;
    // A slide down that still runs would switch the strip off at its end.
    KillTweens(Strip());
    // Only a strip that is off starts below the edge, at -300 for a height of 300; one on its way
    // down turns from where it is.
    if (!IsActive()) Strip().position.y = -Strip().size.y;
    Object().SetActive(true);
    Cover(true);
    MoveTo(Strip(), {0, openHeight}, kSeconds);
}

void MiniInventoryController::HideInventory() {
    if (!std::exchange(m_isOpen, false)) return;
    // What leaves takes no taps.
    Object().Get<CanvasGroup>()->isInteractable = false;
    KillTweens(Strip());
    MoveTo(Strip(), {0, -Strip().size.y}, kSeconds).OnComplete([this] { Object().SetActive(false); });
}

void MiniInventoryController::Cover(bool isCovered) {
    if (covered) covered->SetActive(!isCovered);
    if (auto* tabs = FindSystem<BottomPanelController>()) {
        isCovered ? tabs->HideBottomNavigation() : tabs->ShowBottomNavigation();
    }
}

void MiniInventoryController::OnDisabled() {
    // Reset here too, or a strip switched off without HideInventory would count as open and
    // SlideIn would do nothing.
    m_isOpen = false;
    Cover(false);
}

} // namespace torvane
