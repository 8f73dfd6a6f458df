/*
 * Keeps a row of cards around one number, m_position, where 2 means that the third card is in the
 * middle and 2.5 that the middle lies between two. Drags and tweens change only this number;
 * Arrange turns it into places and sizes on each frame and announces a new card in the middle.
 * InitializeCards has to run before there is anything to drag. A first weather expert may also be
 * lifted out of the dark, until a touch or the end of the screen puts it back.
 */
#include "cards/screens/CoverFlow.h"

#include "cards/screens/Draggable.h"
#include "core/audio/RandomClipPlayer.h"
#include "core/events/EventService.h"
#include "engine/platform/Settings.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/Template.h"
#include "engine/scene/motion/Tween.h"
#include "engine/ui/Canvas.h"
#include "player/record/UserService.h"
#include "ui/common/OnboardingGuide.h"

namespace torvane {

COMPONENT(CoverFlow, "Rectangle")

void CoverFlow::OnCreated() { System<EventService>().AddListener<CoverFlow, OnCardClicked>(*this, &CoverFlow::Handle); }

void CoverFlow::InitializeCards(const ItemList& items, const std::shared_ptr<Item>& selected, bool hideFlags) {
    // A tween from the last cards would go on pulling at m_position.
    KillTweens(*this);
    for (const Ref<ItemController>& card : m_cards) Destroy(card->Object());
    m_cards.clear();
    m_highlighted = {};
    if (noCardsMessage) noCardsMessage->SetActive(!selected || items.empty());
    const auto place =
        std::ranges::find_if(items, [&](const auto& item) { return selected && item->Id() == selected->Id(); });
    // Without a selected card the row stays empty, nothing is highlighted and no lesson moves on.
    if (place == items.end()) return;

    for (const auto& item : items) AddCard(item, hideFlags);
    m_position = static_cast<float>(place - items.begin());
    // Not left to the next frame: it highlights the selected card, which IntroduceWeatherCard
    // needs below.
    Arrange();
    UserService& player = System<UserService>();
    using enum TutorialState;
    // These lessons wait for cards to choose from, and go on now that there are some.
    for (const TutorialState state : {HQ_EQUIP_CARPART_EMPTYSLOT, HQ_EQUIP_DRIVER1_EMPTYSLOT,
                                      HQ_EQUIP_DRIVER2_EMPTYSLOT, HQ_EQUIP_SPONSOR, HQ_EQUIP_MARKETER}) {
        if (player.User.TutoState == state) player.DelayedIncrementTutorialStep(0.05);
    }
    IntroduceWeatherCard();
}

void CoverFlow::AddCard(const std::shared_ptr<Item>& item, bool hideFlags) {
    auto& card = *Copy(*cardTemplate, &cardsParent->Object()).Get<ItemController>();
    card.SetItem(item);
    // A tap then only scrolls here; CardScreens passes over it and opens no big card.
    card.IsInSwapMode = true;
    if (hideFlags) {
        card.ShowNew(false);
        card.ShowProgress(false);
        if (card.itemUsedImage) card.itemUsedImage->SetActive(false);
    }
    if (isLiftable) card.Object().Add<Draggable>();
    m_cards.emplace_back(card);
}

// The nearer to the middle the larger.
void CoverFlow::Arrange() {
    constexpr float kGrowth = 0.3f;
    constexpr float kMiddle = 75;
    for (size_t i = 0; i < m_cards.size(); ++i) {
        const float x = (static_cast<float>(i) - m_position) * scrollElementsOffset;
        // With a cardScale of 1.25 the card in the middle has 1.25 * 1.3 = 1.625. This falls
        // evenly to 1.25 at half the reference width and stays there beyond.
        const float scale = cardScale * (1 + kGrowth * (1 - std::min(1.0f, std::abs(x) / (Canvas::kReference.x / 2))));
        m_cards[i]->Object().Get<Rectangle>()->position = {x, 0};
        m_cards[i]->Object().SetLocalScale({scale, scale, 1});
        // At a distance of 303 between cards, position 2.5 puts both neighbours 151.5 away from
        // the middle. Neither is within 75, so the last card stays highlighted until another one
        // comes close.
        if (std::abs(x) <= kMiddle && m_highlighted != m_cards[i]) Highlight(*m_cards[i]);
    }
}

void CoverFlow::Highlight(ItemController& card) {
    if (m_highlighted) m_highlighted->ToggleHighlight(false);
    m_highlighted = card;
    card.ToggleHighlight(true);
    // The last sibling is drawn over its neighbours.
    card.Object().SetSiblingIndex(static_cast<int>(m_cards.size()) - 1);
    highlighted(card);
}

void CoverFlow::OnTouched(const PointerEvent&) {
    KillTweens(*this);
    EndIntroduction();
}

void CoverFlow::OnDisabled() {
    if (World::IsRunning()) EndIntroduction();
}

void CoverFlow::EndIntroduction() {
    // The flag is cleared with the question, so a touch followed by closing puts the cards back
    // only once.
    if (std::exchange(m_isIntroducing, false)) System<OnboardingGuide>().PutBack(cardsParent->Object());
}

bool CoverFlow::OnBeginDrag(const PointerEvent&) {
    // Without cards the upper limit in OnDrag would be -0.6, below the lower one of -0.4, which
    // std::clamp doesn't allow.
    if (m_cards.empty()) return false;
    if (auto* sound = Object().Get<RandomClipPlayer>()) sound->OnDoSomeThing();
    return true;
}

void CoverFlow::OnDrag(const PointerEvent& event) {
    constexpr float kBeyond = 0.4f;
    KillTweens(*this);
    // Pixels become canvas units and then cards. A finger that moves 303 units to the right lowers
    // the position by 1, which brings the card on the left.
    m_position -= event.movement.x / Canvas::UnitScale() / scrollElementsOffset;
    // The ends give way by 0.4, less than half a card, so rounding still leads back to a card: of
    // five cards the furthest is 4.4, which snaps to 4.
    m_position = std::clamp(m_position, -kBeyond, static_cast<float>(m_cards.size()) - 1 + kBeyond);
}

void CoverFlow::SnapToClosestCard() { ScrollTo(std::round(m_position), 0.5f); }

void CoverFlow::ScrollTo(float position, float seconds) {
    // Only one tween may move the position at a time.
    KillTweens(*this);
    TweenTo<float>(
        *this, [this] { return m_position; }, [this](float value) { m_position = value; }, position, seconds)
        .SetEase(Ease::Linear);
}

void CoverFlow::ScrollToCard(const AbstractItemController& card) {
    constexpr float kUnitsPerSecond = 0.7f * Canvas::kReference.x;
    const auto place = std::ranges::find_if(m_cards, [&](const auto& other) { return other.Get() == &card; });
    // The news of a tap reaches this row also for tiles that stand elsewhere; those aren't found
    // and move nothing.
    if (place == m_cards.end()) return;
    const auto target = static_cast<float>(place - m_cards.begin());
    const float way = std::abs(target - m_position) * scrollElementsOffset;
    // The time grows with the way, so near and far cards come at the same speed.
    ScrollTo(target, way / kUnitsPerSecond);
}

void CoverFlow::Handle(const OnCardClicked& news) {
    if (news.isInSwapMode) ScrollToCard(*news.tile);
}

// The first weather expert is lifted out of the dark until a finger comes, unless one is at work already.
void CoverFlow::IntroduceWeatherCard() {
    const Item& card = *m_highlighted->GetItem();
    const auto atWork =
        System<UserService>().Inventory.GetEquipedItemsByType(InventoryItem::RACING_CREW, Subcategory::METEOROLOGIST);
    const bool isFirst = card.ItemSubCategory() == Subcategory::METEOROLOGIST;
    if (atWork.empty() && !isFirst) return;
    // Asked also when an expert is at work, though nothing is lifted then.
    const bool isNew = System<Settings>().FirstTime("WeatherCardIntroducedInBuilding");
    if (!isNew || !atWork.empty()) return;
    // Not at once: the tap that has led here puts back whatever is lifted.
    CallLater("weather card", 0.05, [this] {
        // The screen may have closed in the meantime. The flag then stays false, and nothing is
        // put back that was never lifted.
        m_isIntroducing = IsActive();
        if (m_isIntroducing) System<OnboardingGuide>().Lift(cardsParent->Object(), {.hasFrame = false});
    });
}

} // namespace torvane
