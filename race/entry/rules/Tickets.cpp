/*
 * Turns each kind of race into the one ticket type. Daily races go through TicketForChallenge and
 * then get their own ID; event and weekly races begin with the last category available, which a
 * car required by an event replaces. Fields that a kind doesn't set keep their defaults.
 */
#include "race/entry/rules/Tickets.h"

#include "cards/items/DatabaseService.h"
#include "engine/base/Guid.h"
#include "events/rules/ChallengeRace.h"
#include "events/rules/EntryConditions.h"
#include "events/rules/WeeklyEvent.h"
#include "race/sim/WeatherCondition.h"

namespace torvane {

RaceTicket TicketForRanked(RaceMode mode, const GRCategoryInfo& category) {
    return {.mode = mode, .category = category.GRCategory, .fee = category.EntryFee, .givesCups = category.givesCups};
}

RaceTicket TicketForChallenge(const ChallengeRaceStruct& race) {
    // The car decides the category too, so without it there is no usable ticket and the call
    // throws.
    const auto car = System<DatabaseService>().GetItemFromDB(race.carRestriction);
    if (!car) throw std::invalid_argument("A challenge without a car: " + race.ID);
    return {.mode = race.isFeatured ? RaceMode::DailyFeatured : RaceMode::DailyNormal,
            .circuitId = race.circuitID,
            .category = car->GTcategory(),
            .carId = car->Id(),
            .fee = FeeOf(race),
            .challenge = race};
}

RaceTicket TicketForDaily(const DailyRaceData& race) {
    ChallengeRace challenge = ChallengeOf(race);
    // Each call makes a new challenge ID, so two tickets for the same race differ in it;
    // dailyRaceId is what leads back to the player's race.
    challenge.ID = NewGuid();
    RaceTicket ticket = TicketForChallenge(challenge);
    ticket.dailyRaceId = race.ID;
    return ticket;
}

RaceTicket TicketForEvent(const std::shared_ptr<const RacingEvents::RacingEvent>& event,
                          const RacingEvents::EventRace& race) {
    // eventRace points at the race but shares ownership of the event, so the race lives as long as
    // a ticket refers to it. That holds only if the race is part of this event.
    RaceTicket ticket{.mode = RaceMode::RacingEvent,
                      .circuitId = race.CircuitId,
                      .category = GetLastGRAvailable(),
                      .fee = race.EntryFee(),
                      .eventRace = {event, &race}};
    if (const auto car = FindRequiredCar(*event)) {
        ticket.category = car->GTcategory();
        ticket.carId = car->Id();
        // Only the last condition is looked at here, so the order of an event's conditions
        // matters.
        ticket.isForCategory = event->Conditions.back().Type == ConditionType::GTCategory;
    }
    // A fixed weather needs both the sequence and its laps; with either one empty the ticket
    // prescribes none.
    if (!race.fixedWeather.empty() && !race.lapChangeNb.empty()) {
        std::vector<Weather> sequence;
        for (const int32_t weather : race.fixedWeather) sequence.push_back(static_cast<Weather>(weather));
        ticket.weather = ForceWeather(std::move(sequence), race.lapChangeNb);
    }
    return ticket;
}

// An index beyond the event's circuits throws.
RaceTicket TicketForWeeklyEvent(const WeeklyEvent& event, size_t race) {
    return {.mode = RaceMode::RacingEvent,
            .circuitId = event.Circuits.at(race),
            .category = GetLastGRAvailable(),
            .fee = event.LeagueFee(),
            .weeklyRace = static_cast<int>(race)};
}

} // namespace torvane
