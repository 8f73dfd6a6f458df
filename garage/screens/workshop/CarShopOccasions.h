#pragma once
#include "cards/rules/PackEvents.h"
#include "core/scenes/SceneEvents.h"
#include "engine/scene/SceneObject.h"
#include "garage/rules/GarageRequests.h"

namespace torvane {

// Leads the player to the car shop when something waits for him there: a car that was promised, jokers to give away, a
// car that has all of its blueprints. One that is his already comes home. New cards are seen first, and nothing
// interrupts a show or a popup.
class CarShopOccasions : public Component {
public:
    void OnStarted() override;
    void OnEnabled() override { StartRoutine(LeadToCars()); }

private:
    void HearCards(const OnPackOpeningClosed& news);
    void HearHome(const OnHQScenesLoaded&) { m_hasJokersToCheck = true; }
    void HearCar(const OnCarArrived& news) { m_arrived = news.car; }
    Routine LeadToCars();
    bool IsDue() const;
    static bool UnlockPromisedCar();
    static bool CheckForJokerBlueprints();
    static void CheckBlueprints();
    static void ExplainTrades();

    // He has just seen new cards.
    bool m_hasSeenCards = false;
    bool m_hasJokersToCheck = false;
    // The last car whose arrival is still to be shown.
    std::shared_ptr<Item> m_arrived;
};

} // namespace torvane
