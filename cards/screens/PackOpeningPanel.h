#pragma once
#include "cards/rules/PackQueue.h"
#include "cards/screens/CardAnimController.h"
#include "cards/screens/CardsPack.h"
#include "cards/screens/RarityLight.h"
#include "cards/screens/WelcomePackLessons.h"
#include "engine/scene/Template.h"
#include "engine/scene/view/Camera.h"
#include "engine/ui/PointerHandler.h"
#include "engine/ui/ScrollView.h"
#include "ui/common/HomeStage.h"

namespace torvane {

// The moment that players come back for: their new cards. A pack lands and is torn open, the cards turn one by one, and
// at the end they are all seen together. Then comes what else waits in the queue.
//
// The whole screen is one thing to tap, and every step of the show says when it listens: taps in between are lost. The
// back key counts as one.
class PackOpeningPanel : public Component, public PointerHandler {
public:
    void OnStarted() override;
    void OnFrame() override;
    void OnDestroyed() override { ShowOthers(); }
    bool OnPointerClick(const PointerEvent&) override;

    // Until it closes.
    StageHold hold;

    Ref<Camera> rewardCamera;
    Ref<Canvas> canvas;
    Ref<CardsPack> pack;
    std::shared_ptr<const Template> card3dTemplate;
    // Tells what to do with a closed pack, and with all cards at the end.
    Ref<SceneObject> packHint;
    // Of the pack, which has no words on it.
    Ref<Label> packName;
    Ref<SceneObject> gridHint;
    // Some of them lie further below.
    Ref<SceneObject> gridMore;
    // Light and cards that burst out of the torn pack.
    Ref<SceneObject> mouth;
    // Cards that are still face down, and how many.
    Ref<SceneObject> stack;
    std::vector<Ref<SceneObject>> stackedCards;
    Ref<SceneObject> remainingParent;
    Ref<Label> remainingCardCount;
    // Where a turned card is shown.
    Ref<Rectangle> arrival;
    Ref<RarityLight> light;
    Ref<CanvasGroup> grid;
    Ref<ScrollView> scroll;
    Ref<CanvasGroup> jokerParent;
    Ref<Rectangle> jokerPlace;
    Ref<Label> jokerExplanation;
    MEMBERS(rewardCamera, canvas, pack, card3dTemplate, packHint, packName, gridHint, gridMore, mouth, stack,
            stackedCards, remainingParent, remainingCardCount, arrival, light, grid, scroll, jokerParent, jokerPlace,
            jokerExplanation)

private:
    struct StackedCard {
        std::shared_ptr<Item> item;
        int32_t count = 0;
        bool isNew = false;
    };
    using Stack = std::vector<StackedCard>;

    Routine Play();
    Routine Show(NewCards news);
    Routine TearPack(const std::string& look, const Stack& cards);
    Routine FlipCards(const Stack& cards);
    Routine FlipCard(const StackedCard& next, size_t remaining);
    Routine ExplainJoker(const Item& joker);
    Routine SplitCards();
    void Clear();
    // What only belongs to turning cards goes.
    void ClearTable();
    void CloseRewards();

    // In the order in which they are stacked: the last one turns first.
    Stack StackCards(const NewCards& news) const;
    CardAnimController& MakeCard(const StackedCard& stacked, SceneObject& parent) const;
    void ShowRemaining(size_t count);
    void NoteBlueprint(const std::shared_ptr<Item>& card);
    Wait Tapped();

    // What else is seen or touched is off meanwhile, also what comes while the show runs.
    void HideOthers();
    void ShowOthers();

    PackQueue& m_queue = System<PackQueue>();
    UserService& m_player = System<UserService>();
    WelcomePackLessons m_lessons;
    std::vector<Ref<Component>> m_others;
    std::vector<Ref<CardAnimController>> m_cards;
    // Of which blueprints have come, and that aren't his yet.
    ItemList m_blueprintCars;
    // Since the show began.
    int m_flipCount = 0;
    bool m_isTapped = false;
    bool m_hasNewEntry = false;
};

} // namespace torvane
