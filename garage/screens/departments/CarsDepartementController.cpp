/*
 * Fills the car screen: a scrolling grid of cards, tabs for the categories and one car displayed
 * in the header. Show stores the question before anything else, because the cell height, the
 * grid's alignment and the banners all depend on it. Without a question, tabs and grid steer each
 * other by signals: a tapped tab scrolls the grid, and a category that the player scrolls to
 * selects its tab. Both ways go through SelectCategory, which also picks the car for the header.
 * The cards in m_cards keep the order of the list last given, and later steps read their data back
 * from them.
 */
#include "garage/screens/departments/CarsDepartementController.h"

#include "cards/rules/Reward.h"
#include "core/locale/LocalizationHelpers.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/UserInterface.h"
#include "garage/cars/CarResourcesLoader.h"
#include "garage/rules/JokerBlueprints.h"
#include "player/cards/GarageMemory.h"
#include "player/social/TradingService.h"
#include "ui/common/Pictures.h"

namespace torvane {

COMPONENT(CarsDepartementController, "Rectangle")

void CarsDepartementController::OnCreated() {
    // Kept before any Show changes it, so that BuildGrid adds the joker's height to the original
    // each time: with 200 here and 80 for the joker, a cell goes to 280 and back to 200, never to
    // 360.
    m_cardHeight = grid->gridContent->cell.y;
    // The grid goes to the tapped category itself, even where that tab is locked and another one
    // is selected in its place.
    categories->chosen.Add(*this, [this](int32_t category) {
        SelectCategory(category);
        grid->ScrollToCategory(category);
    });
    // No scrolling here: the player has just brought the grid to this place, and moving it would
    // pull it away from him.
    grid->reached.Add(*this, [this](int32_t category) { SelectCategory(category); });
    grid->Object().Get<ScrollView>()->scrolled.Add(*this, [this](Vector2) { ShowNearPictures(); });
    System<TradingService>().changed.Add(*this, [this] { MarkTradableCars(); });
}

// With a question the list must not be empty, since its first card goes into the header; the
// category is then ignored and the tabs stay as they were.
void CarsDepartementController::Show(Question question, const std::vector<CarCardData>& cards, int32_t category) {
    m_question = question;
    BuildGrid(cards);
    for (const auto& card : m_cards) card->UpdateStatus(question == Question::Joker);
    // They get their places once the view is shown.
    CallLater("Pictures", 0, [this] {
        // IsNear compares places on the screen, so the layout has to be settled before it is
        // asked.
        RebuildLayout(Object());
        ShowNearPictures();
    });
    ShowQuestion();
    if (question != Question::None) return DisplayCar(cards.front());
    // Opening comes first, because SelectCategory falls back according to the locks that are set
    // here.
    OpenCategories();
    SelectCategory(category);
    grid->ScrollToCategory(category);
    MarkTradableCars();
}

// The cards that are there already show others, so that only new ones have to be made.
void CarsDepartementController::BuildGrid(const std::vector<CarCardData>& cards) {
    grid->gridContent->cell.y = m_cardHeight + (m_question == Question::Joker ? jokerHeight : 0);
    // The few that a question is about stand in the middle.
    grid->gridContent->align = m_question == Question::None ? Anchors{{0, 1}, {0, 1}} : Anchors{{0.5f, 1}, {0.5f, 1}};
    std::vector<int32_t> liveries;
    for (const auto& card : m_cards) liveries.push_back(card->GetCarCardData().IconID);
    // Cards are reused only if the liveries agree in number and order. That makes m_cards[i]
    // belong to cards[i], which the last loop relies on; it runs for reused cards too, as their
    // other data may have changed.
    if (!std::ranges::equal(cards, liveries, {}, &CarCardData::IconID)) {
        grid->Clear();
        m_cards.clear();
        for (const CarCardData& data : cards) {
            auto& card = *grid->AddCard(*carCard, data.Car->GTcategory()).Get<CarCardUI>();
            card.OnCardButtonInvoke.Add(*this, [this](const CarCardData& tapped) { chosen(tapped); });
            m_cards.push_back(card);
        }
    }
    for (size_t i = 0; i < cards.size(); ++i) m_cards[i]->Setup(cards[i]);
}

// Needs the grid to be built already: the joker's category is read from the first card.
void CarsDepartementController::ShowQuestion() {
    categories->Object().SetActive(m_question == Question::None);
    tabsGround->SetActive(m_question == Question::None);
    tutorialBanner->SetActive(m_question == Question::FirstCar);
    jokerBanner->SetActive(m_question == Question::Joker);
    if (m_question != Question::Joker) return;
    const int32_t category = m_cards.front()->GetCarCardData().Car->GTcategory();
    const int32_t jokers = System<JokerBlueprints>().Count(category);
    jokerMark->picture = CardPicture(Reward::JokerCard(category));
    assignJokerText->SetKey("Cars.JokersLeft", jokers);
    jokerExplanation->SetKey("JokerBlueprint.Explanation", LocalizationHelpers::GetGRCategoryText(category));
}

// One is closed while none of its cars can be gathered and the player has none.
void CarsDepartementController::OpenCategories() {
    std::set<int32_t> open;
    for (const auto& card : m_cards) {
        const Item& car = *card->GetCarCardData().Car;
        const CarUnlockStatus status = System<GarageManager>().GetCarUnlockStatus(car);
        if (status != CarUnlockStatus::WAITING_CATEGORY_UNLOCK) open.insert(car.GTcategory());
    }
    categories->Open(open);
}

// The header follows the tab that was really selected: if 3 is locked and 2 is selected instead, a
// car of 2 is displayed.
void CarsDepartementController::SelectCategory(int32_t category) { ShowCarOf(categories->SelectCategory(category)); }

// The driven cars are stored by category, and one beyond the end of that list counts as car 0. If
// neither the exact livery nor any card of the category is found, the header stays as it is.
void CarsDepartementController::ShowCarOf(int32_t category) {
    const std::vector<int32_t>& driven = System<UserService>().Part<GarageMemory>().PayToPlayCars;
    const auto place = static_cast<size_t>(category);
    const int32_t car = place < driven.size() ? driven[place] : 0;
    const int32_t livery = System<GarageManager>().LiveryOf(car);
    const auto isIt = [=](const Ref<CarCardUI>& card) {
        return card->GetCarCardData().Car->Id() == car && card->GetCarCardData().IconID == livery;
    };
    const auto isOfCategory = [=](const Ref<CarCardUI>& card) {
        return card->GetCarCardData().Car->GTcategory() == category;
    };
    auto found = std::ranges::find_if(m_cards, isIt);
    if (found == m_cards.end()) found = std::ranges::find_if(m_cards, isOfCategory);
    if (found != m_cards.end()) DisplayCar((*found)->GetCarCardData());
}

void CarsDepartementController::DisplayCar(const CarCardData& card) {
    header->DisplayStats(card.Car, card.Car == System<UserService>().Inventory.GetEquippedCar());
    carImage->picture = CarResourcesLoader::GetSpriteById(CarSpriteType::ThreeQuarter, card.IconID);
}

void CarsDepartementController::ShowNearPictures() {
    for (const auto& card : m_cards) card->ShowPictures(grid->IsNear(card->Object()));
}

// Runs at the end of Show and again at each change that the trading service reports. Every card is
// set either way, so marks that no longer hold go out.
void CarsDepartementController::MarkTradableCars() {
    for (const auto& card : m_cards) {
        card->SetTradable(System<TradingService>().CanTake(card->GetCarCardData().Car->Id()));
    }
}

} // namespace torvane
