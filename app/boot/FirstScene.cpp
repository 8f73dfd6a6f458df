#include "app/boot/FirstScene.h"

#include "analytics/AnalyticsService.h"
#include "app/boot/LoadingBar.h"
#include "core/config/DebugOptions.h"
#include "core/scenes/ChangeScene.h"
#include "core/services/PlayerStatus.h"
#include "engine/base/Format.h"
#include "engine/device/DeviceInfo.h"
#include "engine/platform/Settings.h"
#include "player/record/UserService.h"
#include "race/entry/rules/RaceCar.h"
#include "race/entry/rules/RaceEntry.h"
#include "race/model/FakeOpponents.h"
#include "race/model/RaceModel.h"

namespace torvane {
namespace {

constexpr int kFirstCircuit = 17;
constexpr std::array<int, 2> kFirstDrivers{4011, 4010};

// Two cars of the same kind with their drivers.
PlayerModel MakeFirstTeam(GameMode mode) {
    User& user = System<UserService>().User;
    if (user.username.empty()) {
        user.username = Format("Team{0}", World::Current().random.Range(10000, 999999));
        user.selectedFlag = GetCountryCode(System<DeviceInfo>().language);
    }
    PlayerModel team;
    team.Id = user.PlayerId;
    team.Name = user.username;
    team.GameMode = mode;
    if (mode == GameMode::TUTO) team.TutoStep = 0;
    team.LiveryItemID = kFirstLivery;
    for (const int driver : kFirstDrivers) {
        team.Cars.push_back({kFirstCar, 1});
        team.SelectCar(kFirstCar, 1);
        team.Drivers.push_back({driver, 1, -static_cast<int>(team.Cars.size())});
        team.SelectDriver(driver, 1);
    }
    return team;
}

// He has left it in the middle of its lessons. Until he is there again, a start needs neither tips nor a network.
void ForgetHome() {
    constexpr const char* kIntro = "IntroShown";
    Settings& settings = System<Settings>();
    if (!settings.HasKey(kIntro)) return;
    settings.DeleteKey(kIntro);
    System<LoadingBar>().ShowAll(false);
}

} // namespace

std::string PrepareRace(GameMode mode) {
    Random& random = World::Current().random;
    // It is won and lost like a race of the lowest category.
    System<RaceTicket>() = {.givesCups = true};
    const RacingContent& content = System<RacingContent>();
    PlayerModel& player = System<PlayerModel>() = MakeFirstTeam(mode);
    RaceModel& model = System<RaceModel>();
    model.Reset(true);
    const int chosen = DebugOptions::Current().raceId;
    const CircuitVO& circuit = content.circuits.Get(chosen == -1 ? kFirstCircuit : chosen);
    model.CircuitId = circuit.Id;
    model.DrawWeather();
    model.Participants = {FillPlayerStruct(player, content)};
    AddFakeOpponents(model.Participants, player, content, random);
    return circuit.SceneName;
}

void EnterPractice() {
    const std::string scene = PrepareRace(GameMode::RACE);
    System<PlayerModel>().GameMode = GameMode::FREEPRACTICE;
    System<RaceModel>().Participants.resize(1);
    System<ChangeScene>().NextScene(scene, LoadMode::Single);
}

void EnterFirstScene() {
    // What a race cost that a restart has ended was given back or lost before; it isn't the next one's.
    KeepEntryFee();
    if (System<PlayerStatus>().tutorialState != TutorialState::LOAD_FIRSTRACE) {
        System<ChangeScene>().GoHome(false);
        return;
    }
    System<AnalyticsService>().RecordEvent("tuto_PRE_DISPLAY_TERMS");
    ForgetHome();
    // The boot screen stays in front of it with the terms.
    System<ChangeScene>().NextScene(PrepareRace(GameMode::TUTO), LoadMode::Additive);
}

std::string GetCountryCode(std::string_view language) {
    if (language == "pt-BR") return "BR";
    static const std::map<std::string_view, const char*> kFlags{
        {"ca", "ES"}, {"es", "ES"}, {"zh", "CN"}, {"cs", "CZ"}, {"da", "DK"}, {"fr", "FR"}, {"de", "DE"}, {"el", "GR"},
        {"it", "IT"}, {"ja", "JP"}, {"ko", "KR"}, {"pt", "PT"}, {"ro", "RO"}, {"ru", "RU"}, {"tr", "TR"}};
    const auto found = kFlags.find(language.substr(0, 2));
    return found == kFlags.end() ? "GB" : found->second;
}

} // namespace torvane
