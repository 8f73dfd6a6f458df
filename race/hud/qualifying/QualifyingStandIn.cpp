/*
 * Moves the flow on by timers where no screen asks the player. When as many cars as the race has
 * are through with practice, it raises OnQualifButtonStart two seconds later; when a match is
 * found it waits three seconds, gives the player's cars their tyres and starts the race.
 */
#include "race/hud/qualifying/QualifyingStandIn.h"

#include "core/boot/BootEvents.h"
#include "engine/scene/ComponentClass.h"
#include "race/model/RaceModel.h"

namespace torvane {

COMPONENT(QualifyingStandIn)

namespace {

constexpr double kResultsTime = 2;
constexpr double kGarageTime = 3;

// Compares performance times grip in the current weather: 1.2 * 0.5 = 0.6 loses to 0.8 * 0.9 =
// 0.72. On a tie the earlier in kAll wins.
TireType BestTire(const Race& race) {
    constexpr std::array kAll{TireType::Soft, TireType::Medium, TireType::Intermediate, TireType::Wet};
    return std::ranges::max(kAll, {}, [&](TireType type) {
        return race.rules.Of(type).TirePerf * race.rules.Of(race.weather.current).Grip[static_cast<size_t>(type) - 1];
    });
}

} // namespace

void QualifyingStandIn::OnCreated() {
    EventService::Instance().AddListener(*this, &QualifyingStandIn::HearPracticeFinished);
    EventService::Instance().AddListener(*this, &QualifyingStandIn::HearMatchFound);
}

void QualifyingStandIn::HearPracticeFinished(const OnFreePracticeFinished&) {
    // Equality lets the count trigger it once, not again for a later event.
    if (++m_finishedCars != World::Current().System<RaceModel>().race.CarCount) return;
    CallLater("Grid", kResultsTime, [] { EventService::Instance().TriggerEvent(OnQualifButtonStart{}); });
}

void QualifyingStandIn::HearMatchFound(const OnMatchFound&) {
    CallLater("Start", kGarageTime, [] {
        RaceModel& model = World::Current().System<RaceModel>();
        for (const int car : model.race.playerCars) {
            if (car != -1) model.ChooseFirstTire(car, BestTire(model.race));
        }
        EventService& events = EventService::Instance();
        events.TriggerEvent(OnStartRacePressed{});
        if (World::Current().System<PlayerModel>().GameMode == GameMode::TUTO) {
            events.TriggerEvent(OnTutoUIConfirmation{});
        }
    });
}

} // namespace torvane
