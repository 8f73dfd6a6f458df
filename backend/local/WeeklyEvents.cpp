/*
 * Tells players when the next weekly events begin: at midnight of the coming Monday, counted from
 * the context's clock.
 */
#include "backend/local/ServerFunctions.h"

namespace torvane {
namespace {

std::string GetNextWeekEventDate(ServerContext& context) {
    const auto today = std::chrono::floor<std::chrono::days>(context.now);
    // A Monday gives 7 and a Sunday 1, so the date is later than today even on a Monday.
    const auto daysToMonday = 8 - static_cast<int>(std::chrono::weekday(today).iso_encoding());
    return ToText(DateTime(today + std::chrono::days{daysToMonday}));
}

const ServerFunctions kFunctions{{"TimedRacesMicroservice.GetNextWeekEventDate", GetNextWeekEventDate}};

} // namespace
} // namespace torvane
