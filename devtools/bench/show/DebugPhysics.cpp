/*
 * Shows the physics bench as an endless run: once it is over, its report is logged and it starts
 * again with the same settings. The base class drives the steps and moves the cars, while the keys
 * act on the car that the camera follows.
 */
#include "devtools/bench/show/DebugPhysics.h"

#include "core/content/BuiltInData.h"
#include "devtools/bench/BenchChoice.h"
#include "devtools/bench/Minutes.h"
#include "devtools/bench/show/CarMark.h"
#include "devtools/bench/show/CarValues.h"
#include "engine/base/EnumNames.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/scene/ComponentClass.h"
#include "race/hud/RacingUI.h"

namespace torvane {

COMPONENT(DebugPhysics)

void DebugPhysics::OnStarted() {
    // Must be read before the base class starts, because its opening asks CircuitId, which answers
    // from these settings.
    m_settings = ReadBuiltInData<PhysicsBench::Settings>(System<BenchChoice>().physicsFile);
    System<EventService>().AddListener(*this, &DebugPhysics::HearBroken);
    RaceShow::OnStarted();
}

void DebugPhysics::Begin() {
    World::Current().Find<RacingUI>()->Object().SetActive(false);
    m_bench.Start(m_settings);
    // The panels and marks are made here and not in Reset, which would add a second set at each
    // new start.
    for (int car = 0; car < m_model.race.CarCount; ++car) {
        Copy(*valuesTemplate, values.Get()).Get<CarValues>()->car = car;
        Copy(*markTemplate, marks.Get()).Get<CarMark>()->car = car;
    }
}

void DebugPhysics::Reset() {
    Log::Information(m_bench.Report());
    m_bench.Start(m_settings);
    ShowCars(0);
}

float DebugPhysics::Step() {
    // Asked before the step, so a finished race is begun anew instead of being stepped further.
    if (m_bench.IsOver()) Reset();
    m_bench.Step();
    return m_settings.delta;
}

void DebugPhysics::OnFrame() {
    if (!IsShown()) return;
    const Input& input = World::Current().input;
    if (input.WentDown(Key::Pad0)) m_model.UseBoost(m_currentTarget);
    if (input.WentDown(Key::Pad1)) m_bench.Retire(m_currentTarget, RetirementType::NOGAS);
    if (input.WentDown(Key::Pad2)) m_bench.Retire(m_currentTarget, RetirementType::BROKEN);
    if (input.WentDown(Key::Pad3)) m_next = !m_next;
    // Wraps around: with 6 cars, car 5 is followed by car 0.
    if (input.WentDown(Key::PadPlus)) Follow((m_currentTarget + 1) % m_model.race.CarCount);
    if (input.WentDown(Key::PadMultiply)) Reset();
}

void DebugPhysics::HearBroken(const OnCarBroken& event) {
    Log::Information(Format("Car #{0} broke ({1}) at {2} ({3})sec", event.indexCar, EnumName(event.retirementType),
                            Minutes(m_model.race.time), ToText(m_model.race.time, "F2")));
}

} // namespace torvane
