#pragma once
#include "cards/screens/CardFace.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "progression/screens/tracks/MilestoneLook.h"

namespace torvane {

// A division of the player's league, with some of the cards that come with it.
class DivisionGift : public Component {
public:
    void Show(const NewLeagueMilestonesContent& division);

    Ref<Image> league;
    Ref<Label> title;
    Ref<Label> brings;
    std::vector<Ref<CardFace>> cards;
    Ref<SceneObject> newCards;
    Ref<Button> allCards;
    MEMBERS(league, title, brings, cards, newCards, allCards)
};

} // namespace torvane
