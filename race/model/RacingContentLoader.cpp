/*
 * Fills RacingContent and the RaceModel's settings from built-in data and content documents.
 * LoadRacingContents empties the content, then reads circuits, configs, cars and drivers in turn.
 * GroundOf adds the large circuit data later, on first demand. PrepareRacesAlone puts the services
 * in place first and ends with the same loading.
 */
#include "race/model/RacingContentLoader.h"

#include "backend/client/BackendContentService.h"
#include "backend/client/content/ItemDefinitions.h"
#include "cards/items/CardServices.h"
#include "cards/items/DatabaseService.h"
#include "cards/items/LevelingConstants.h"
#include "core/content/BuiltInData.h"
#include "core/services/ILoadingService.h"
#include "player/load/StartConstants.h"
#include "race/model/RaceModel.h"

namespace torvane {

namespace {

template <class Record, class Model>
void AddAll(const std::vector<Record>& records, Model& model) {
    for (const Record& record : records) model.Add(record);
}

// The details are needed only to fill each circuit's Detail, so they must be read before the
// circuits and are dropped afterwards.
void LoadCircuits(RacingContent& content) {
    DataModel<CircuitDetailVO> places;
    AddAll(ReadBuiltInData<std::vector<CircuitDetailVO>>("CircuitsDetail"), places);
    for (CircuitVO& circuit : ReadBuiltInData<std::vector<CircuitVO>>("Circuits")) {
        circuit.Detail = places.Get(circuit.CircuitDetailId);
        content.circuits.Add(std::move(circuit));
    }
}

// Writes to two places: tuning, strength and tolerance times go to the model, while the lists of
// weathers, drive modes and tires go to the content.
void LoadConfigs(const ConfigsContent& configs, RacingContent& content, RaceModel& model) {
    // By name: what the race doesn't know is left out, what the document lacks keeps its value.
    model.tuning = FromJson<RaceTuning>(ToJson(configs.Race));
    model.strength = OpponentStrength(configs);
    model.OpponentToleranceTime = configs.TireStratToleranceTimer.OpponentToleranceTime;
    model.RivalToleranceTime = configs.TireStratToleranceTimer.RivalToleranceTime;
    content.pushToPass = FromJson<PushToPassModel>(ToJson(configs.PushToPass));
    AddAll(configs.Weathers, content.weathers);
    AddAll(configs.WeatherConfigurations, content.weatherConfigurations);
    AddAll(configs.DrivesModes, content.driveModes);
    AddAll(configs.Tires, content.tires);
}

// There is no connection to lose.
class NoConnection : public ILoadingService {
public:
    Task<bool> Load() override { co_return true; }
    // Calls back at once, before it returns, so whoever waits for the network goes on without a
    // pause.
    void TestNetworkAvailable(std::function<void()> onAvailable) override { onAvailable(); }
    std::string GetNewTipID() override { return {}; }
};

} // namespace

// An empty model is the sign that nothing has been read yet. The first call reads the grounds of
// all circuits, and later ones only look theirs up. LoadRacingContents replaces the whole content,
// so the next call after it reads them again.
std::shared_ptr<const CircuitDataVO> GroundOf(const CircuitVO& circuit) {
    CircuitDataModel& grounds = System<RacingContent>().circuitData;
    if (grounds.Count() == 0) {
        for (CircuitDataVO& ground : ReadBuiltInData<std::vector<CircuitDataVO>>("CircuitsData")) {
            grounds.Add(std::make_shared<CircuitDataVO>(std::move(ground)));
        }
    }
    return grounds.Get(circuit.CircuitDataId);
}

// Each step is awaited before the next one starts. Offline mode and the services come first,
// because the loading that follows runs with them in place.
Task<> PrepareRacesAlone() {
    System<BackendContentService>().OfflineMode = true;
    World::Current().Provide<ILoadingService>(std::make_shared<NoConnection>());
    ProvideCardServices();
    co_await LoadLevelingConstants();
    co_await System<DatabaseService>().Init();
    co_await LoadStartConstants();
    co_await LoadRacingContents();
}

Task<> LoadRacingContents() {
    BackendContentService& documents = System<BackendContentService>();
    RacingContent& content = System<RacingContent>();
    // Starting from empty content keeps a second loading from meeting the ids of the first. If a
    // later step fails, what was loaded before it stays.
    content = {};
    LoadCircuits(content);

    const auto configs = co_await documents.GetContent<ConfigsContent>("metadata.configs.configs1");
    // Without this document the model keeps the settings it had, and the lists of weathers, drive
    // modes and tires stay empty.
    if (configs) LoadConfigs(*configs, content, System<RaceModel>());
    for (const CarDefinition& car : co_await documents.GetContents<CarDefinition>("items.car")) {
        content.cars.Add(car._item);
    }
    for (const DriverDefinition& driver : co_await documents.GetContents<DriverDefinition>("items.driver")) {
        content.drivers.Add(driver._item);
    }
}

} // namespace torvane
