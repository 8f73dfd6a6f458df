#include "player/load/StartConstants.h"

#include "backend/client/BackendContentService.h"
#include "backend/client/content/CloudCodeConstantsContent.h"
#include "engine/base/EnumNames.h"
#include "player/time/ActivitiesService.h"
#include "player/time/TimedJobs.h"

#include <charconv>

namespace torvane {
namespace {

struct BonusCups {
    std::vector<int32_t> winCups;
    std::vector<int32_t> loseCups;
    MEMBERS(winCups, loseCups)
};
struct RaceParameters {
    PayToPlayParameters dataSprint;
    PayToPlayParameters dataEndurance;
    BonusCups dataBonusLeaguePoints;
    MEMBERS(dataSprint, dataEndurance, dataBonusLeaguePoints)
};
struct EndRaceRewards {
    std::vector<int32_t> RacePointsSprint;
    std::vector<int32_t> RacePointsEndurance;
    MEMBERS(RacePointsSprint, RacePointsEndurance)
};

Task<std::string> ReadConstant(std::string name) {
    const auto document =
        co_await World::Current().System<BackendContentService>().GetContent<CloudCodeConstantsContent>(
            "metadata.cloudCodeConstants." + name);
    if (!document) throw std::runtime_error("A constant can't be had: " + name);
    co_return document->data;
}

// One building after the other, each under its own name; others are passed over.
std::map<BuildingType, std::vector<Currency>> ReadSlotPrices(const std::string& data) {
    std::map<BuildingType, std::vector<Currency>> prices;
    const JsonValue list = JsonValue::Parse(data);
    const JsonValue::Array& buildings = list.AsArray();
    for (size_t i = 0; i < std::min(buildings.size(), static_cast<size_t>(BuildingType::LASTENUM)); ++i) {
        const auto type = static_cast<BuildingType>(i);
        const JsonValue* slots = buildings[i].Find(EnumName(type));
        if (slots) prices[type] = FromJson<std::vector<Currency>>(*slots);
    }
    return prices;
}

} // namespace

Task<> LoadStartConstants() {
    World& world = World::Current();
    const std::string hour = co_await ReadConstant("FastTrackingCostPerHour");
    int32_t& price = world.System<TimedJobs>().PriceOneHourFastTrack;
    price = 0;
    std::from_chars(hour.data(), hour.data() + hour.size(), price);

    ActivitiesService& activities = world.System<ActivitiesService>();
    const auto races = ParseJson<std::vector<RaceParameters>>(co_await ReadConstant("payToPlayParameters"));
    activities.PayToPlayParametersSprint = races.at(0).dataSprint;
    activities.PayToPlayParametersEndurance = races.at(0).dataEndurance;
    activities.CupsWinPerLeague = races.at(0).dataBonusLeaguePoints.winCups;
    activities.CupsLosePerLeague = races.at(0).dataBonusLeaguePoints.loseCups;
    const auto points = ParseJson<EndRaceRewards>(co_await ReadConstant("EndRaceRewards"));
    activities.RacePointsPerPositionSprint = points.RacePointsSprint;
    activities.RacePointsPerPositionEndurance = points.RacePointsEndurance;

    world.System<UserService>().BuildingSlotPrices = ReadSlotPrices(co_await ReadConstant("buildingSlotPrices"));
}

} // namespace torvane
