/*
 * Takes a player through a race of his own by its real controls, with shortcuts where playing
 * would take too long. The functions build on each other: enter, start, drive for a while if
 * wanted, then end. They share the one RaceModel of the running race, whose phase and results tell
 * them how far it has come, so a race must be loaded before any but the first is called.
 */
#include "app/preview/PlayedRace.h"

#include "app/boot/FirstScene.h"
#include "core/events/EventService.h"
#include "core/scenes/ChangeScene.h"
#include "race/flow/RacingService.h"
#include "race/hud/slots/SlotControls.h"
#include "race/model/RaceFlowEvents.h"
#include "race/model/RaceModel.h"
#include "ui/common/OnboardingGuide.h"

namespace torvane {

void EnterPlayedRace(NewPlayer& player) {
    player.SkipLessons();
    System<ChangeScene>().NextScene(PrepareRace(GameMode::RACE), LoadMode::Single);
    player.WaitUntil([] { return World::Current().Find<RacingService>() != nullptr; }, "the race");
    World::Current().Advance(ScriptedPlayer::kFrame);
}

// The whole forecast is overwritten along with the present weather, so no later change is left in
// it. The event carries the weather before and after, which is why the old value is kept.
void SetWeather(Weather weather) {
    RaceWeather& forecast = System<RaceModel>().race.weather;
    std::ranges::fill(forecast.weatherSequence, weather);
    const Weather before = std::exchange(forecast.current, weather);
    EventService::Raise(OnWeatherSwitched{static_cast<int>(before), static_cast<int>(weather)});
}

void StartPlayedRace(ScriptedPlayer& player) {
    // What he is told on the way he reads at once.
    const auto waitFor = [&player](const auto& condition, const char* what) {
        // Messages are closed at each check, as a new one may come up while the condition is still
        // awaited.
        const auto hasComeTo = [&condition] {
            System<OnboardingGuide>().CloseMessage();
            return condition();
        };
        player.WaitUntil(hasComeTo, what, 60);
    };
    player.Press("SkipPractice", 90);
    player.Press("ChooseTyres", 60);
    waitFor([&player] { return player.CanPress("StartRace"); }, "the grid");
    player.Press("StartRace");
    waitFor([] { return System<RaceModel>().phase == RacingState::RACE; }, "the race");
}

// Stops at whichever comes first, the results or the end of the time. It acts once a second, so it
// may run up to a second over.
void DrivePlayedRace(ScriptedPlayer& player, double seconds) {
    constexpr float kWornOut = 0.4f;
    const double end = World::Current().clock.Time() + seconds;
    const RaceModel& model = System<RaceModel>();
    while (model.outcome.Results.empty() && World::Current().clock.Time() < end) {
        World::Current().AdvanceFor(1, ScriptedPlayer::kFrame);
        if (model.IsPaused()) player.Tap(World::Current().screen.Size() * Vector2{0.5f, 0.4f});
        for (const auto& [car, boost, stop, tyres] :
             {std::tuple(0, "Tutorial_Boost", "Tutorial_PitStop", "Tutorial_SoftTire"),
              std::tuple(1, "Tutorial_Boost2", "Tutorial_PitStop2", "Tutorial_MediumTire2")}) {
            player.TryPress(boost);
            const int driven = model.race.playerCars[car];
            // The value falls as tyres wear: above 0.4 the car stays out. A stop that is already
            // ordered isn't ordered again.
            if (model.race.tires[driven].tireDegradation > kWornOut || IsPitStopOrdered(model.race, driven)) continue;
            player.TryPress(stop);
            player.TryPress(tyres);
        }
    }
}

// Places count from 1. The player's cars are gathered at the front, then as many others as should
// be ahead are moved before them. With P1 P2 A B C D and place 3, A and B change sides with the
// pair: A B P1 P2 C D. The place may be at most one more than the number of other cars.
void EndPlayedRaceAt(ScriptedPlayer& player, int place) {
    RaceModel& model = System<RaceModel>();
    const auto first = model.race.ranking.aiPosition.begin();
    const auto others = std::stable_partition(first, first + model.race.CarCount,
                                              [&model](int car) { return model.race.IsPlayers(car); });
    std::rotate(first, others, others + place - 1);
    model.SkipRace();
    player.WaitUntil([&model] { return !model.outcome.Results.empty(); }, "the end");
}

void EndPlayedRace(ScriptedPlayer& player, bool isWon) {
    // With two cars of his own, the last place for the first of them is one before the end: 19
    // among 20.
    EndPlayedRaceAt(player, isWon ? 1 : System<RaceModel>().race.CarCount - 1);
}

} // namespace torvane
