/*
 * Builds race tickets from a ranked category or from a challenge, taking the challenge's category
 * and car from the card database, so an unknown car throws before any ticket exists.
 */
#include "race/entry/rules/RaceTicket.h"

#include "cards/items/DatabaseService.h"

namespace torvane {

RaceTicket TicketForRanked(RaceMode mode, const GRCategoryInfo& category) {
    return {.mode = mode, .category = category.GRCategory, .fee = category.EntryFee, .givesCups = category.givesCups};
}

RaceTicket TicketForChallenge(const ChallengeRaceStruct& race) {
    const auto car = System<DatabaseService>().GetItemFromDB(race.carRestriction);
    if (!car) throw std::invalid_argument("A challenge without a car: " + race.ID);
    // A featured race costs one trade token whatever its entryFee says. With BEAT_OPP winDetail is
    // ignored and the place stays 0.
    return {.mode = race.isFeatured ? RaceMode::DailyFeatured : RaceMode::DailyNormal,
            .circuitId = race.circuitID,
            .category = car->GTcategory(),
            .carId = car->Id(),
            .fee = Currency::Tradetokens(race.isFeatured ? 1 : race.entryFee),
            .winCondition = race.winCon,
            .winningPlace = race.winCon == ChallengeWinCon::BEAT_OPP ? 0 : race.winDetail};
}

} // namespace torvane
