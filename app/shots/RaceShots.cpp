#include "app/Program.h"
#include "app/preview/PlayedRace.h"
#include "app/shots/Shots.h"
#include "core/events/EventService.h"
#include "engine/base/EnumNames.h"
#include "engine/scene/view/CameraBrain.h"
#include "engine/ui/Canvas.h"
#include "race/view/cameras/GlobalCamera.h"
#include "race/view/cameras/RacingCamera.h"
#include "race/view/cars/CarDisplay.h"
#include "ui/common/OnboardingGuide.h"

namespace torvane {
namespace {

constexpr double kFrame = ScriptedPlayer::kFrame;
// Seconds after which a shot shows what it is there for.
constexpr double kSettled = 1.3;
// From that picture of the grid until three of its lamps are lit.
constexpr double kLightsTime = 1;
// In which what cars drag behind them has gone.
constexpr double kTrailsTime = 0.1;
// Until the race has its screen.
constexpr double kFirstMetres = 4;
constexpr double kLongestRace = 1200;
// Seconds of the race at which he gives his orders.
constexpr int kPushTime = 12;
constexpr int kBoostTime = 16;
constexpr int kStopTime = 40;
// Of the cameras that go with the cars; scripted shots have more.
constexpr int kCarPriority = 10;

class Photographs {
public:
    // On the grid of the circuit that is wished for. Without a weather it has its own.
    explicit Photographs(const Album::Order& order, std::optional<Weather> weather = {})
        : m_program({.size = order.size, .language = order.language, .circuit = order.Wish(0, -1)}),
          m_album(m_world, order) {
        EnterPlayedRace(m_player);
        if (weather) SetWeather(*weather);
        GoToGrid();
    }

    // Takes one whenever another camera has the picture, until the race is over.
    void FollowRace() {
        std::string last;
        bool hasStopped = false;
        bool isLastLap = false;
        for (double time = 0; time < kLongestRace; time += kFrame) {
            m_world.Advance(kFrame);
            if (State() == RacingState::RACE && System<RaceModel>().IsPaused()) m_player.ReadOn();
            if (!isLastLap && IsInLastLap()) {
                isLastLap = true;
                TakeRetirement();
            }
            if (Shot() == last) continue;
            m_world.AdvanceFor(kSettled, kFrame);
            last = Shot();
            m_album.Take(last);
            if (State() == RacingState::ENDRACE) return;
            if (last == "COUNTDOWN GridCar") TakeLights();
            if (State() != RacingState::RACE || hasStopped || Live()->priority > kCarPriority) continue;
            hasStopped = true;
            TakeTopView();
            TakeOrders();
        }
    }

    // One for each second of the race, in which he pushes, boosts and stops once.
    void TakeEachSecond(double step, int first) {
        m_player.WaitUntil([&] { return State() == RacingState::COUNTDOWN; }, "The grid", 60);
        int seconds = 0;
        while (State() != RacingState::ENDRACE) {
            if (seconds < first) {
                m_world.AdvanceFor(1, kFrame);
            } else {
                m_album.Take(std::to_string(seconds), step);
            }
            if (State() != RacingState::RACE) continue;
            if (System<RaceModel>().IsPaused()) m_player.ReadOn();
            ++seconds;
            if (seconds == kPushTime) m_player.TryPress("Slot1/Mode3");
            if (seconds == kBoostTime) m_player.TryPress("Tutorial_Boost");
            if (seconds == kStopTime) m_player.TryPress("Tutorial_PitStop");
            if (seconds == kStopTime + 1) m_player.TryPress("Tutorial_SoftTire");
        }
    }

    // The place alone, with cars but without the screen, at each of these seconds.
    void TakeCorners(const Album::Order& order) {
        m_player.WaitUntil([&] { return State() == RacingState::RACE; }, "The race", 60);
        auto& camera = System<RacingCamera>();
        camera.rig->horizontal = static_cast<float>(order.Wish(1, 0));
        camera.distance = camera.minDistance;
        // As low as a photographer stands.
        camera.rig->lowRing = {.height = 3, .radius = 14};
        int seconds = 0;
        for (size_t i = 2; i < order.wishes.size(); ++i) {
            for (; seconds < order.Wish(i, 0); ++seconds) {
                if (System<RaceModel>().IsPaused()) m_player.ReadOn();
                m_world.AdvanceFor(1, kFrame);
            }
            for (int car = 0; CarFX* effects = System<CarDisplay>().Effects(car); ++car) {
                effects->EnableGroundCursor(false);
                effects->EnableDriveModeTrailEmission(false);
            }
            TakeWithoutScreens("Corner " + std::to_string(seconds));
        }
    }

    void CutRaceShort() {
        m_player.WaitUntil([&] { return State() == RacingState::RACE; }, "The race", 60);
        m_world.AdvanceFor(kFirstMetres, kFrame);
        System<RaceModel>().SkipRace();
        m_player.WaitUntil([&] { return State() == RacingState::ENDRACE; }, "The race's end", 60);
    }

    // From the podium until everything is collected.
    void TakeResults() {
        m_album.Take("RESULT Podium", kSettled);
        m_album.Take("RESULT Rows", 2 * kSettled);
        for (const char* tab : {"TeamTab", "StrategyTab"}) {
            m_player.Reach(tab);
            m_album.Take(std::string("RESULT ") + tab, kSettled);
        }
        m_player.Reach("GoToRewards");
        m_album.Take("REWARDS First", kSettled);
        m_album.Take("REWARDS All", 3 * kSettled);
    }

private:
    // The practice lap, its results and the tyres.
    void GoToGrid() {
        m_player.Await("SkipPractice", 60);
        m_album.Take("FREEPRACTICE Clocks", kSettled);
        m_player.Await("ChooseTyres", 60);
        m_album.Take("FREEPRACTICE Results", kSettled);
        m_player.Press("ChooseTyres");
        m_album.TakeAfter("Left/Medium", "GARAGE Tyres", kSettled);
        m_player.Press("StartRace");
        if (System<RaceModel>().IsFirstEnduranceRace()) HearOfFuel();
    }

    // The grid waits for it.
    void HearOfFuel() {
        const auto& guide = System<OnboardingGuide>();
        m_player.WaitUntil([&guide] { return guide.IsSpeaking(); }, "The manager's words", 60);
        while (guide.IsSpeaking()) {
            m_world.AdvanceFor(1, kFrame);
            m_player.ReadOn();
        }
    }

    // A control that a tip has lifted has a canvas of its own.
    void TakeWithoutScreens(const std::string& name) {
        std::vector<Ref<Canvas>> screens;
        for (Canvas* screen : m_world.FindAll<Canvas>()) {
            if (screen->IsEnabled()) screens.emplace_back(*screen);
        }
        for (const auto& screen : screens) screen->SetEnabled(false);
        m_album.Take(name, kTrailsTime);
        for (const auto& screen : screens) {
            if (screen) screen->SetEnabled(true);
        }
    }

    RacingState State() const { return System<RaceModel>().phase; }
    const VirtualCamera* Live() const { return m_world.Find<CameraBrain>()->Live(); }
    std::string Shot() const { return std::string(EnumName(State())) + ' ' + Live()->Object().Name(); }

    // What the player does on the race screen; at last he calls his first car to the pits.
    void TakeOrders() {
        m_album.TakeAfter("Tutorial_TireGauge", "RACE Radio", kSettled);
        m_album.TakeAfter("Options", "RACE Options", kSettled);
        m_player.PressBack();
        m_player.Press("Slot1/Mode3");
        m_player.Press("Slot2/Mode1");
        m_album.TakeAfter("Tutorial_PitStop2", "RACE Tyres", kSettled);
        m_player.Press("Tutorial_MediumTire2");
        m_album.TakeAfter("Tutorial_Boost", "RACE Boost", kSettled);
        m_player.Press("Tutorial_PitStop");
        m_player.Press("Tutorial_SoftTire");
    }

    bool IsInLastLap() const {
        const Race& race = System<RaceModel>().race;
        return State() == RacingState::RACE && race.progress[race.playerCars[0]].currentLapNb == race.LapNb - 1;
    }

    // The second car's engine doesn't see the flag.
    void TakeRetirement() {
        m_album.Take("RACE LastLap", kSettled);
        Race& race = System<RaceModel>().race;
        const int car = race.playerCars[1];
        auto& camera = System<RacingCamera>();
        camera.SwitchCameraTarget(car);
        race.reliability[car].carBroken = true;
        race.reliability[car].currentAmount = 0;
        const auto hasRetired = [&] {
            // The crew may stop the race for a word.
            if (System<RaceModel>().IsPaused()) m_player.ReadOn();
            return race.cars[car].retired;
        };
        m_album.Take("RACE EngineFailure", kSettled);
        m_player.WaitUntil(hasRetired, "The retirement", 60);
        m_album.Take("RACE Retirement", kSettled);
        camera.SwitchCameraTarget(race.playerCars[0]);
    }

    void TakeLights() { m_album.Take("COUNTDOWN Lights", kLightsTime); }

    void TakeTopView() {
        m_player.Await("Tutorial_Boost", 10);
        FindSystem<GlobalCamera>()->DoubleTapped(true);
        m_album.TakeAfter("ShowGaps", "RACE TopView", kSettled);
        m_album.TakeAfter("ShowTyres", "RACE TopView Tyres", kSettled);
        m_player.Press("ShowTyres");
        FindSystem<GlobalCamera>()->DoubleTapped(false);
    }

    Program m_program;
    World& m_world = m_program.world;
    NewPlayer m_player;
    Album m_album;
};

std::optional<Weather> WishedWeather(const Album::Order& order) {
    return order.wishes.size() > 1 ? std::optional(static_cast<Weather>(order.Wish(1, 0))) : std::nullopt;
}

} // namespace

void PhotographRace(const Album::Order& order) {
    Photographs photographs(order, WishedWeather(order));
    photographs.FollowRace();
    photographs.TakeResults();
}

void PhotographSeconds(const Album::Order& order) {
    Photographs(order, WishedWeather(order)).TakeEachSecond(order.Wish(2, 1000) / 1000.0, order.Wish(3, 0));
}

void PhotographCorners(const Album::Order& order) { Photographs(order, Weather::Sunny).TakeCorners(order); }

void PhotographResult(const Album::Order& order) {
    Photographs photographs(order);
    photographs.CutRaceShort();
    photographs.TakeResults();
}

} // namespace torvane
