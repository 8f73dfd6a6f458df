#pragma once
#include "engine/scene/Ref.h"
#include "player/PlayerDeeds.h"
#include "player/PlayerEvents.h"
#include "player/money/CarLiveries.h"

namespace torvane {

// Records the steps of the player's career as they become known: levels and divisions, cards, packs and slots. Lives as
// long as the game.
class CareerRecorder : public Tracked {
public:
    CareerRecorder();

private:
    void HearXP(const OnXPChanged& news);
    void HearLeaguePoints(const OnLeaguePointsChanged& news);
    void HearCard(const OnCardEquipped& news);
    void HearPack(const OnPackOpened& news);
    void HearRacePoints(const OnRacePointsAdded& news);
    void HearSlot(const OnSlotPurchased& news);
    void HearLivery(const OnNewLiveryAcquired& news);
    void HearInvalidCost(const OnInvalidCost& news);
};

} // namespace torvane
