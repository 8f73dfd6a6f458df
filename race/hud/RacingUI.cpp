#include "race/hud/RacingUI.h"

#include "core/boot/BootEvents.h"
#include "core/locale/LocalizationHelpers.h"
#include "core/scenes/ChangeScene.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/Theme.h"
#include "engine/ui/Motion.h"
#include "race/model/RaceModel.h"

namespace torvane {

COMPONENT(RacingUI)

namespace {

// Seconds that results and messages stay.
constexpr double kShortPause = 2;
constexpr double kGarageTime = 3;
constexpr double kResultsTime = 12;
constexpr float kFadeTime = 0.6f;

using LocalizationHelpers::Localize;

Color ThemeColor(const char* name) { return World::Current().System<Theme>().GetColor(name); }

RaceModel& Model() { return World::Current().System<RaceModel>(); }

TireType BestTire(const Race& race) {
    constexpr std::array kAll{TireType::Soft, TireType::Medium, TireType::Intermediate, TireType::Wet};
    return std::ranges::max(kAll, {}, [&](TireType type) {
        return race.rules.Of(type).TirePerf * race.rules.Of(race.weather.current).Grip[static_cast<size_t>(type) - 1];
    });
}

void CallToPits(int car) {
    Model().SwitchTire(car, BestTire(Model().race));
    Model().SwitchPitStop(car, true);
}

} // namespace

void RacingUI::OnCreated() {
    EventService& events = EventService::Instance();
    events.AddListener(*this, &RacingUI::HearQualifStartDisplay);
    events.AddListener(*this, &RacingUI::HearNextFinished);
    events.AddListener(*this, &RacingUI::HearTurnOffGridCam);
    events.AddListener(*this, &RacingUI::HearRaceCompleted);
    events.AddListener(*this, &RacingUI::HearMustPitStop);
    events.AddListener(*this, &RacingUI::HearWeather);
}

void RacingUI::HearQualifStartDisplay(const OnQualifStartDisplay&) {
    FadeTo(*curtain, 0, kFadeTime);
    lap->SetText(Localize("Race.Qualifying"));
    raceInfo->SetActive(true);
}

// The lap for the grid ends first, the race's end says the same later.
void RacingUI::HearNextFinished(const OnNextFinished&) {
    if (std::exchange(m_isPracticeOver, true)) return;
    CallLater("Grid", kShortPause, [] { EventService::Instance().TriggerEvent(OnQualifButtonStart{}); });
}

void RacingUI::ChooseTires() {
    raceInfo->SetActive(false);
    CallLater("Start", kGarageTime, [] {
        for (const int car : Model().race.playerCars) {
            if (car != -1) Model().ChooseFirstTire(car, BestTire(Model().race));
        }
        EventService& events = EventService::Instance();
        events.TriggerEvent(OnStartRacePressed{});
        if (World::Current().System<PlayerModel>().GameMode == GameMode::TUTO) {
            events.TriggerEvent(OnTutoUIConfirmation{});
        }
    });
}

void RacingUI::StartRacingLightSequence(float seconds) {
    lightPanel->SetActive(true);
    for (size_t i = 0; i < lights.size(); ++i) {
        lights[i]->color = ThemeColor("well");
        const double at =
            static_cast<double>(seconds) * static_cast<double>(i + 1) / static_cast<double>(lights.size() + 1);
        CallLater("Light" + std::to_string(i), at, [this, i] { lights[i]->color = ThemeColor("danger"); });
    }
}

// The crew's first warning comes early.
void RacingUI::HearMustPitStop(const OnMustPitStop& event) {
    if (Model().race.IsPlayers(event.indexCar) && (event.indexThreshold > 0 || event.needGas)) {
        CallToPits(event.indexCar);
    }
}

void RacingUI::HearWeather(const OnWeatherSwitched&) {
    for (const int car : Model().race.playerCars) {
        if (car != -1 && Model().race.tires[car].Type != BestTire(Model().race)) CallToPits(car);
    }
}

void RacingUI::DisplayHUD(float) {
    const Race& race = Model().race;
    if (race.state == RacingState::RACE) {
        const int leader = race.ranking.aiPosition[0];
        const int current = std::min(race.progress[leader].currentLapNb + 1, race.LapNb);
        lap->SetText(Format(Localize("Race.Lap"), current, race.LapNb));
    }
    places->Show(Standings());
}

std::vector<Standing> RacingUI::Standings() {
    const RaceModel& model = Model();
    std::vector<Standing> standings;
    for (int place = 0; place < model.race.CarCount; ++place) {
        const int car = model.race.ranking.aiPosition[place];
        const RacePlayer& team = model.TeamOf(car);
        standings.push_back({place + 1, team.Name, team.Flag, model.race.IsPlayers(car)});
    }
    return standings;
}

void RacingUI::HearRaceCompleted(const OnRaceCompleted&) {
    lap->SetText(Localize("Race.Finished"));
    CallLater("Leave", kResultsTime, [] { ChangeScene::Instance().GoHome(true); });
}

} // namespace torvane
