#include "race/hud/slots/PitStopTimer.h"

#include "engine/base/Contains.h"
#include "engine/scene/ComponentClass.h"
#include "garage/cars/CarResourcesLoader.h"
#include "race/model/TireLook.h"

namespace torvane {

COMPONENT(PitStopTimer, "Rectangle")

namespace {

// Seconds that the result stands after the stop.
constexpr float kLeaving = 1;

} // namespace

PitStopTimer::Phase PitStopTimer::PhaseOf(const CarOrders& orders, bool isInPits) {
    if (!isInPits) return Phase::Away;
    if (orders.stoppedBeforePitStop) return Phase::Waits;
    if (!orders.stoppedAtPitStop) return Phase::Away;
    return orders.isPitClockRunning ? Phase::Served : Phase::Leaves;
}

void PitStopTimer::Begin(Phase phase, const RaceModel& model, int car) {
    const bool hasWaited = m_phase == Phase::Waits;
    m_phase = phase;
    m_leaving = 0;
    if (phase == Phase::Leaves) return animation->Play("PitStopCarDeparture");
    Object().SetActive(phase != Phase::Away);
    if (phase == Phase::Away) return;

    const Race& race = model.race;
    const TireLook look = TireLook::Of(race.orders[car].tireChosen);
    tireRing->color = tireLetter->color = look.color;
    tireLetter->SetText(look.letter);
    const int livery = model.TeamOf(car).LiveryItemID;
    const bool isItsOwn = Contains(race.stats[car].Liveries, livery);
    carPicture->picture =
        CarResourcesLoader::GetSpriteById(CarSpriteType::SideView, isItsOwn ? livery : race.stats[car].Id);
    state->SetKey(phase == Phase::Waits ? "RacingUI.WaitsForBox" : "RacingUI.InTheBox");
    animation->Play(phase == Phase::Waits ? "PitStopCarStartWait"
                    : hasWaited           ? "PitStopCarEndWait"
                                          : "PitStopCarArrival");
}

void PitStopTimer::Follow(const RaceModel& model, int car) {
    const CarOrders& orders = model.race.orders[car];
    Phase phase = PhaseOf(orders, model.race.cars[car].pitstop);
    // Between its place in the queue and the box it drives, and the time runs on.
    if (phase == Phase::Away && m_phase == Phase::Waits && orders.isPitClockRunning) phase = Phase::Waits;
    if (phase == Phase::Leaves && (m_leaving += World::Current().clock.FrameTime()) > kLeaving) {
        Object().SetActive(false);
    }
    if (phase != m_phase) Begin(phase, model, car);
    if (phase == Phase::Away) return;
    const int tenths = static_cast<int>(model.ShownTime(orders.lastPitStopTime) * 10);
    if (std::exchange(m_shownTime, tenths) != tenths) time->SetText(ToText(static_cast<float>(tenths) / 10, "0.0"));
}

} // namespace torvane
