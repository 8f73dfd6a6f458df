/*
 * Fills the gift tile on the same object once, at creation, with the challenge's reward; without a
 * challenge the tile stays untouched.
 */
#include "race/entry/screens/ChallengePrize.h"

#include "cards/screens/GiftTile.h"
#include "engine/scene/ComponentClass.h"
#include "events/rules/ChallengeRace.h"
#include "race/model/RaceTicket.h"

namespace torvane {

COMPONENT(ChallengePrize)

void ChallengePrize::OnCreated() {
    const std::optional<ChallengeRace>& race = System<RaceTicket>().challenge;
    if (race) Object().Get<GiftTile>()->Show(RewardOf(*race));
}

} // namespace torvane
