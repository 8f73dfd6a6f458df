/*
 * Fetches the constants one after the other and puts them where the game reads them: the
 * fast-track price in TimedJobs, race parameters and points in ActivitiesService, trade prices in
 * TradingService and slot prices in UserService.
 */
#include "player/load/StartConstants.h"

#include "backend/client/BackendContentService.h"
#include "engine/base/EnumNames.h"
#include "player/social/TradingService.h"
#include "player/time/ActivitiesService.h"
#include "player/time/TimedJobs.h"

#include <charconv>

namespace torvane {
namespace {

// One building after the other, each under its own name; others are passed over.
std::map<BuildingType, std::vector<Currency>> ReadSlotPrices(const JsonValue& list) {
    std::map<BuildingType, std::vector<Currency>> prices;
    const JsonValue::Array& buildings = list.AsArray();
    // An entry's position decides which type it is for, and the shorter of list and enum ends the
    // loop. An entry at position 2 that lacks the name of type 2 gives no prices, even if it names
    // another building.
    for (size_t i = 0; i < std::min(buildings.size(), static_cast<size_t>(BuildingType::LASTENUM)); ++i) {
        const auto type = static_cast<BuildingType>(i);
        const JsonValue* slots = buildings[i].Find(EnumName(type));
        if (slots) prices[type] = FromJson<std::vector<Currency>>(*slots);
    }
    return prices;
}

} // namespace

Task<> LoadStartConstants() {
    BackendContentService& content = System<BackendContentService>();
    const std::string hour = co_await content.GetConstantText("FastTrackingCostPerHour");
    int32_t& price = System<TimedJobs>().PriceOneHourFastTrack;
    // from_chars leaves its target alone when it finds no number, so an unreadable text gives 0
    // and not the former price. It stops at the first other character: "12.5" gives 12.
    price = 0;
    std::from_chars(hour.data(), hour.data() + hour.size(), price);

    ActivitiesService& activities = System<ActivitiesService>();
    const auto races = co_await content.GetConstant<std::vector<RaceParameters>>("payToPlayParameters");
    // An empty list makes at(0) throw, which ends the load instead of leaving races without
    // parameters.
    activities.PayToPlayParametersSprint = races.at(0).dataSprint;
    activities.PayToPlayParametersEndurance = races.at(0).dataEndurance;
    activities.CupsPerLeague = races.at(0).dataBonusLeaguePoints;
    const auto points = co_await content.GetConstant<EndRaceRewards>("EndRaceRewards");
    activities.RacePointsPerPositionSprint = points.RacePointsSprint;
    activities.RacePointsPerPositionEndurance = points.RacePointsEndurance;

    System<TradingService>().Prices = co_await content.GetConstant<std::vector<int32_t>>("TradeStorePrices");
    System<UserService>().BuildingSlotPrices =
        ReadSlotPrices(co_await content.GetConstant<JsonValue>("buildingSlotPrices"));
}

} // namespace torvane
