#pragma once
#include "cards/rules/PackEvents.h"
#include "core/scenes/SceneEvents.h"
#include "engine/scene/SceneObject.h"

namespace torvane {

// Leads the player to the car shop when something waits for him there: a car that was promised, jokers to give away, a
// car that has all of its blueprints. New cards are seen first, and nothing interrupts a show or a popup.
class CarShopOccasions : public Component {
public:
    void OnStarted() override;
    void OnEnabled() override { StartRoutine(LeadToCars()); }

private:
    void HearCards(const OnPackOpeningClosed& news);
    void HearHome(const OnHQScenesLoaded&) { m_hasJokersToCheck = true; }
    Routine LeadToCars();
    bool IsDue() const;
    static bool UnlockPromisedCar();
    static bool CheckForJokerBlueprints();
    static void CheckBlueprints();
    static void ExplainTrades();

    // He has just seen new cards.
    bool m_hasSeenCards = false;
    bool m_hasJokersToCheck = false;
};

} // namespace torvane
