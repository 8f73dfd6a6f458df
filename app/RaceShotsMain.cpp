// Plays a race as a player would and writes pictures of its cameras and screens:
//     raceshots <folder> [circuit] [weather from 0 for sunny to 3] [width height]
// Without the race itself, only what comes after it:
//     raceshots <folder> result [width height]
#include "app/Program.h"
#include "app/boot/FirstScene.h"
#include "app/preview/NewPlayer.h"
#include "core/events/EventService.h"
#include "core/scenes/ChangeScene.h"
#include "engine/base/EnumNames.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/platform/Display.h"
#include "engine/render/Renderer.h"
#include "engine/scene/view/CameraBrain.h"
#include "race/flow/RacingService.h"
#include "race/view/GlobalCamera.h"

#include <exception>
#include <iostream>

using namespace torvane;

namespace {

constexpr double kFrame = ScriptedPlayer::kFrame;
// Seconds after which a shot shows what it is there for.
constexpr double kSettled = 1.3;
// From the first look at the whole grid until three lamps are lit.
constexpr double kLightsTime = 3.6;
// Bounds FollowRace, whose loop would otherwise run on if the race didn't end.
constexpr double kLongestRace = 1200;
// Of the cameras that go with the cars; scripted shots have more.
constexpr int kCarPriority = 10;

// Plays one race in a program that it doesn't own, from the practice lap to the rewards. The order
// of calls matters, since each step begins on the screen where the one before has ended: GoToGrid,
// then FollowRace or CutRaceShort, then TakeResults. The pictures share a running number, so their
// names sort by time.
class Photographs {
public:
    Photographs(Program& program, std::filesystem::path folder, Vector2 size)
        : m_world(program.world), m_renderer(nullptr, size), m_folder(std::move(folder)) {
        std::filesystem::create_directories(m_folder);
    }

    // Advances whole frames until at least that time has passed, which can be up to a frame more
    // than asked. Zero or less advances nothing.
    void PlayFor(double seconds) {
        for (double time = 0; time < seconds; time += kFrame) m_world.Advance(kFrame);
    }

    // Draws the world as it stands without advancing it, so callers let the screen settle with
    // PlayFor first.
    void Take(const std::string& name) {
        const auto path = m_folder / Format("{0:00} {1}.png", ++m_count, name);
        m_renderer.Capture(m_world, path);
        std::cout << path.string() << std::endl;
    }

    // The practice lap, its results and the tyres.
    void GoToGrid() {
        // An empty obstacle means that nothing keeps a tap from the control, which shows that its
        // screen is up.
        m_player.WaitUntil([&] { return m_player.Obstacle("SkipPractice").empty(); }, "The practice lap", 60);
        PlayFor(kSettled);
        Take("FREEPRACTICE Clocks");
        m_player.WaitUntil([&] { return m_player.Obstacle("ChooseTyres").empty(); }, "The practice's results", 60);
        PlayFor(kSettled);
        Take("FREEPRACTICE Results");
        m_player.Press("ChooseTyres");
        m_player.Press("Left/Medium");
        PlayFor(kSettled);
        Take("GARAGE Tyres");
        m_player.Press("StartRace");
    }

    // Takes one whenever another camera has the picture, until the race is over.
    void FollowRace() {
        // The name of the last shot taken. It is empty at first, so the first camera counts as a
        // new one.
        std::string last;
        bool hasStopped = false;
        bool isLastLap = false;
        // Counts the loop's own frames only; the seconds spent in PlayFor and in the Take methods
        // below come on top.
        for (double time = 0; time < kLongestRace; time += kFrame) {
            m_world.Advance(kFrame);
            // Asked before the shots are compared, as the last lap may begin without a change of
            // camera.
            if (!isLastLap && IsInLastLap()) {
                isLastLap = true;
                TakeRetirement();
            }
            if (Shot() == last) continue;
            PlayFor(kSettled);
            // Read again after settling, as camera or state may have changed meanwhile. The file
            // is then named after what the picture shows.
            last = Shot();
            Take(last);
            // Comes after Take, so the end of the race gets its picture too.
            if (State() == RacingState::ENDRACE) return;
            if (last == "COUNTDOWN Grid") TakeLights();
            // The top view and the orders come once, at the first new shot of the running race
            // whose camera has a priority of 10 or less. A camera with 11 would put them off until
            // a later change of shot.
            if (State() != RacingState::RACE || hasStopped || Live()->priority > kCarPriority) continue;
            hasStopped = true;
            TakeTopView();
            TakeOrders();
        }
    }

    // Takes the place of FollowRace where only the results are wanted. It takes no pictures and
    // ends in ENDRACE, the state at which FollowRace returns.
    void CutRaceShort() {
        m_player.WaitUntil([&] { return State() == RacingState::RACE; }, "The race", 60);
        PlayFor(kLightsTime);
        System<RaceModel>().SkipRace();
        m_player.WaitUntil([&] { return State() == RacingState::ENDRACE; }, "The race's end", 60);
    }

    // From the podium until everything is collected.
    void TakeResults() {
        PlayFor(kSettled);
        Take("RESULT Podium");
        // The rows come later than the podium: their picture shows 3.9 seconds after this method
        // began, 1.3 and then 2.6.
        PlayFor(2 * kSettled);
        Take("RESULT Rows");
        for (const char* tab : {"TeamTab", "StrategyTab"}) {
            m_player.Press(tab);
            PlayFor(kSettled);
            Take(std::string("RESULT ") + tab);
        }
        m_player.Press("GoToRewards");
        PlayFor(kSettled);
        Take("REWARDS First");
        PlayFor(3 * kSettled);
        Take("REWARDS All");
    }

private:
    RacingState State() const { return System<RaceModel>().phase; }
    // Shot() and FollowRace use the result directly, so they are meant for scenes where a camera
    // is live.
    const VirtualCamera* Live() const { return m_world.Find<CameraBrain>()->Live(); }
    // State and camera together, as in "COUNTDOWN Grid", so the same camera in another state is
    // another shot. FollowRace compares with that very text: renaming the state or the camera
    // would leave the lamps without their picture.
    std::string Shot() const { return std::string(EnumName(State())) + ' ' + Live()->Object().Name(); }

    // What the player does on the race screen; at last he calls his first car to the pits.
    void TakeOrders() {
        m_player.Press("Tutorial_TireGauge");
        PlayFor(kSettled);
        Take("RACE Radio");
        m_player.Press("Options");
        PlayFor(kSettled);
        Take("RACE Options");
        // Leaves the options, so that the presses below reach the race screen again.
        m_player.PressBack();
        m_player.Press("Slot1/Mode3");
        m_player.Press("Slot2/Mode1");
        m_player.Press("Tutorial_PitStop2");
        PlayFor(kSettled);
        Take("RACE Tyres");
        m_player.Press("Tutorial_MediumTire2");
        m_player.Press("Tutorial_Boost");
        PlayFor(kSettled);
        Take("RACE Boost");
        m_player.Press("Tutorial_PitStop");
        m_player.Press("Tutorial_SoftTire");
    }

    bool IsInLastLap() const {
        const Race& race = System<RaceModel>().race;
        // In a race with a LapNb of 10 this holds while the first car's currentLapNb is 9. The
        // state is asked first, so progress is read only while the race runs.
        return State() == RacingState::RACE && race.progress[race.playerCars[0]].currentLapNb == race.LapNb - 1;
    }

    // The second car's engine doesn't see the flag.
    void TakeRetirement() {
        PlayFor(kSettled);
        Take("RACE LastLap");
        // A reference and not a copy, since the wait below has to see the model change.
        Race& race = System<RaceModel>().race;
        // The first car, whose laps IsInLastLap follows, stays in the race.
        const int car = race.playerCars[1];
        race.reliability[car].carBroken = true;
        race.reliability[car].currentAmount = 0;
        m_player.WaitUntil([&] { return race.cars[car].retired; }, "The retirement", 60);
        PlayFor(kSettled);
        Take("RACE Retirement");
    }

    void TakeLights() {
        PlayFor(kLightsTime);
        Take("COUNTDOWN Lights");
    }

    void TakeTopView() {
        FindSystem<GlobalCamera>()->DoubleTapped(true);
        m_player.Press("ShowGaps");
        PlayFor(kSettled);
        Take("RACE TopView");
        m_player.Press("ShowTyres");
        PlayFor(kSettled);
        Take("RACE TopView Tyres");
        m_player.Press("ShowTyres");
        // Back to the cameras of the race, as TakeOrders follows straight away.
        FindSystem<GlobalCamera>()->DoubleTapped(false);
    }

    // Not owned: main declares the program before this object, so the program outlives it.
    World& m_world;
    ScriptedPlayer m_player;
    Renderer m_renderer;
    std::filesystem::path m_folder;
    int m_count = 0;
};

// Changes the weather of the current race and tells those who listen. The model is changed first,
// so a listener who looks there finds the new value, while the event carries both old and new. The
// emptied lapChangeNb lists no lap for a further change.
void SetWeather(Weather weather) {
    Race& race = System<RaceModel>().race;
    const Weather before = std::exchange(race.weather.current, weather);
    race.weather.lapChangeNb.clear();
    System<EventService>().TriggerEvent(OnWeatherSwitched{static_cast<int>(before), static_cast<int>(weather)});
}

} // namespace

int main(int count, char** arguments) {
    const std::vector<std::string> given(arguments + 1, arguments + count);
    if (given.empty()) {
        std::cerr << "usage: raceshots <folder> [circuit] [weather] [width height]\n";
        return 2;
    }
    try {
        EnsureDisplay();
        // An argument that is left out gives the second value. One that is no number makes stoi
        // throw, which ends in the handler below with status 1.
        const auto number = [&](size_t i, int missing) { return given.size() > i ? std::stoi(given[i]) : missing; };
        const bool isOnlyResult = given.size() > 1 && given[1] == "result";
        // The index of the width: "out result 800 600" has it at 2, "out 5 1 800 600" at 3. The
        // height comes next, and each falls back on its own, so a width of 800 alone gives 800 by
        // 720.
        const size_t width = isOnlyResult ? 2 : 3;
        const Vector2 size{static_cast<float>(number(width, 1280)), static_cast<float>(number(width + 1, 720))};
        // No data folder is named, so everything stays in memory and a game that runs elsewhere is
        // no hindrance. A circuit that doesn't exist throws here, before anything is photographed.
        Program program({.size = size, .circuit = isOnlyResult ? -1 : number(1, -1)});
        Photographs photographs(program, given[0], size);
        NewPlayer().SkipLessons();
        System<ChangeScene>().NextScene(PrepareRace(GameMode::RACE), LoadMode::Single);
        // The new scene isn't there at once, so nothing of the race is touched before its service
        // is found.
        ScriptedPlayer().WaitUntil([&] { return program.world.Find<RacingService>() != nullptr; }, "The race");
        program.world.Advance(kFrame);
        // Had the event been triggered before the scene was there, nobody in it could have heard
        // it.
        if (given.size() > 2 && !isOnlyResult) SetWeather(static_cast<Weather>(number(2, 0)));
        photographs.GoToGrid();
        // GoToGrid has taken its three pictures either way, so with "result" the podium is number
        // 04 and the last picture 09.
        isOnlyResult ? photographs.CutRaceShort() : photographs.FollowRace();
        photographs.TakeResults();
    } catch (const std::exception& error) {
        Log::Error(error.what());
        return 1;
    }
}
