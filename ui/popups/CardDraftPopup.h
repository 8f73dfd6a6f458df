#pragma once
#include "cards/rules/BoosterDraws.h"
#include "cards/screens/BigCard.h"
#include "cards/screens/CardEvents.h"
#include "cards/screens/ItemController.h"
#include "engine/ui/Canvas.h"
#include "ui/common/popups/PopupInfo.h"

namespace torvane {

// The player takes one of three cards, and the race's rewards lead home after it. He may pay for three others; the
// third one asks for an advert first. While cards come and go nothing can be pressed, so that each draft is paid once
// and gives one card.
class CardDraftPopup : public PopupInfo {
public:
    void Init() override;
    void RerollCost();
    void CollectCard();

    Ref<Button> rerollButton;
    Ref<Label> rerollButtonText;
    Ref<BigCard> mainCard;
    Ref<CanvasGroup> mainCardGroup;
    std::vector<Ref<ItemController>> cards;
    // Holds them; it comes and goes.
    Ref<Rectangle> cardRow;
    Ref<CanvasGroup> cardsGroup;
    // Both buttons.
    Ref<CanvasGroup> waysGroup;
    // Of the screen, seen from the large card's place.
    Vector2 middle;
    // Over the third card until its advert was seen.
    Ref<SceneObject> lockedParent;
    Ref<Label> playerCredits;
    DERIVED_MEMBERS(PopupInfo, rerollButton, rerollButtonText, mainCard, mainCardGroup, cards, cardRow, cardsGroup,
                    waysGroup, middle, lockedParent, playerCredits)
    OPERATIONS(RerollCost, CollectCard)

private:
    Task<> Draw();
    static Task<std::optional<BoosterDraws::Cards>> AskForCards();
    void ShowCards();
    void BringNewCardsAnimation();
    void AnimationEnd();
    void SetLocked(bool isLocked);
    void ShowPrice();
    void HearClick(const OnCardClicked& news);
    void SelectCard(size_t index);
    void ShowLarge(const std::shared_ptr<Item>& card);
    void WatchAd();
    Routine ShowCollected();
    void Quit();

    BoosterDraws::Cards m_cards;
    size_t m_selected = 0;
    Vector2 m_rowPlace;
};

} // namespace torvane
