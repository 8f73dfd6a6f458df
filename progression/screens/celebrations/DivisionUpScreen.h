#pragma once
#include "backend/client/content/NewLeagueMilestonesContent.h"
#include "cards/items/DatabaseService.h"
#include "engine/scene/Template.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "progression/screens/celebrations/CelebrationScreen.h"

namespace torvane {

// A new division, or the first one of a new league, with all cards that come with it.
class DivisionUpScreen : public CelebrationScreen {
public:
    void Show(const NewLeagueMilestonesContent& division);

    Ref<Image> badge;
    Ref<Label> league;
    // None where the league says it all.
    Ref<Label> number;
    // What it has paid.
    Ref<Label> reward;
    // Where its cards are found from now on: he doesn't have them yet.
    Ref<SceneObject> inPacks;
    std::vector<Ref<SceneObject>> rows;
    std::shared_ptr<const Template> card;
    // Whoever has reached one of these is asked what he thinks of the game.
    std::vector<LeagueType> leaguesToRateUs;
    DERIVED_MEMBERS(CelebrationScreen, badge, league, number, reward, inPacks, rows, card, leaguesToRateUs)

private:
    void ShowCards(const ItemList& cards);
    void LeadOn() override;
    void AnnounceCircuit() const;

    LeagueType m_league{};
    // The scene of the first circuit that comes with it; empty without one.
    std::string m_circuit;
};

} // namespace torvane
