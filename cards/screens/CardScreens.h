#pragma once
#include "cards/screens/CardCanvasController.h"
#include "cards/screens/PackOpeningPanel.h"

namespace torvane {

// Opens what the headquarters show of cards: new ones as soon as they have come and the stage is free, and one large
// when its tile is tapped.
class CardScreens : public Component {
public:
    void OnCreated() override;
    void OnEnabled() override { StartRoutine(ShowNewCards()); }

    std::shared_ptr<const Template> packOpening;
    std::shared_ptr<const Template> bigCard;
    MEMBERS(packOpening, bigCard)

private:
    Routine ShowNewCards();
    void Handle(const OnCardClicked& news);
    void Handle(const OnBigCardWanted& wish);

    PackQueue& m_queue = System<PackQueue>();
    Ref<CardCanvasController> m_bigCard;
};

} // namespace torvane
