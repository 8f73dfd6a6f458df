/*
 * Celebrates a division: Show fills in the league's badge, the reward and the cards before it
 * activates the screen, and keeps the league and circuit for later. When the screen closes, LeadOn
 * uses them: it asks for the league track, may ask for a rating, and finally announces the circuit
 * or ends the celebration.
 */
#include "progression/screens/celebrations/DivisionUpScreen.h"

#include "cards/screens/ProgressionItemController.h"
#include "core/content/RacingContent.h"
#include "core/events/EventService.h"
#include "engine/base/Contains.h"
#include "engine/base/FindIn.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/DestroyChildren.h"
#include "progression/rules/MilestoneClaims.h"
#include "progression/rules/ProgressionRequests.h"
#include "progression/screens/celebrations/NewTrackPopup.h"
#include "progression/screens/tracks/LeagueCards.h"
#include "progression/screens/tracks/MilestoneLook.h"
#include "ui/common/popups/PopupController.h"
#include "ui/common/popups/RateUsPopup.h"

namespace torvane {

COMPONENT(DivisionUpScreen)

void DivisionUpScreen::Show(const NewLeagueMilestonesContent& division) {
    m_league = division.leagueType;
    // Only the first track is announced, even if the division unlocks several.
    m_circuit = division.unlocks.tracks.empty() ? "" : division.unlocks.tracks.front();
    const GiftLook look = LookOfLeague(m_league);
    badge->picture = look.picture;
    league->SetText(look.name);
    if (number) number->SetKey("Progression.DivisionNumber", LookOfDivision(division).name);
    const std::string amounts = AmountsOf(division.consumable);
    reward->SetText("+" + amounts);
    reward->Object().SetActive(!amounts.empty());
    ShowCards(CardsOf(division));
    Object().SetActive(true);
}

// Smaller ones where there are many, so that all of them fit on the narrowest phone.
void DivisionUpScreen::ShowCards(const ItemList& cards) {
    // Up to 12 cards go four to a row; 13 are laid out smaller, as 5, 5 and 3.
    constexpr size_t kMostLargeCards = 12;
    const bool areLarge = cards.size() <= kMostLargeCards;
    const size_t perRow = areLarge ? 4 : 5;
    const Vector2 size = areLarge ? Vector2{250, 300} : Vector2{198, 246};
    inPacks->SetActive(!cards.empty());
    // Runs on across the rows, so each one goes on where the last stopped, and rows left without
    // cards are hidden.
    size_t next = 0;
    for (const Ref<SceneObject>& row : rows) {
        // Tiles of an earlier division would otherwise stay beside the new ones.
        DestroyChildren(*row);
        row->SetActive(next < cards.size());
        for (const size_t end = std::min(next + perRow, cards.size()); next < end; ++next) {
            SceneObject& tile = Copy(*card, row.Get());
            tile.Get<Rectangle>()->size = size;
            tile.Get<ProgressionItemController>()->SetItem(cards[next]);
        }
    }
}

void DivisionUpScreen::LeadOn() {
    EventService::Raise(OnTrackWanted{EResourcesType::Cups});
    if (Contains(leaguesToRateUs, m_league)) RateUsPopup::OpenRateUsPopUp();
    AnnounceCircuit();
}

void DivisionUpScreen::AnnounceCircuit() const {
    const auto& circuits = System<RacingContent>().circuits.GetList();
    const auto* circuit = FindIn(circuits, m_circuit, &CircuitVO::SceneName);
    // With no circuit to announce, or no controller to show it, nothing is queued and the
    // celebration is ended right here.
    if (m_circuit.empty() || !circuit || !FindSystem<PopupController>()) {
        return System<MilestoneClaims>().EndCelebration();
    }
    System<PopupController>().AddPopupToQueue(NewTrack{*circuit});
    System<PopupController>().OpenPopupQueue();
}

} // namespace torvane
