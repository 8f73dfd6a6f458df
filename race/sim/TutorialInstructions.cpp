/*
 * Plays back scripted orders for cars in a race and builds AI teams from the same data. The script
 * keeps one done flag for each order; every update compares a car's lap and racing-line index with
 * its orders and fires each at most once. Cars flagged as regular AI are passed over in that loop,
 * and their flag makes a team active instead.
 */
#include "race/sim/TutorialInstructions.h"

#include "engine/base/EnumNames.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "race/sim/PitStops.h"

#include <algorithm>

namespace torvane {
namespace {

void DoInstruction(Race& race, int car, const DriverInstruction& instruction) {
    Log::Information(Format("Car #{0} type: {1} pointInCircuit: {2}", car, EnumName(instruction.m_type),
                            instruction.m_pointInCircuit));
    switch (instruction.m_type) {
        case InstructionType::Pitstop: return OnSwitchPitStop(race, car, true);
        case InstructionType::switchDriveMode:
            return SwitchDriveMode(race, car, static_cast<DriverState>(instruction.data));
        case InstructionType::pushToPass: return Push(race, car);
        // Orders count tyres from 0 but TireType is offset by one, so data 0 becomes the type with
        // value 1.
        case InstructionType::switchTire: return OnSwitchedTire(race, car, static_cast<TireType>(instruction.data + 1));
    }
}

} // namespace

bool TutorialInstructions::TutoInstructionIsRegularAI(std::array<int, 2> cars) const {
    return std::ranges::any_of(
        cars, [&](int car) { return car >= 0 && car < std::ssize(aiInstructions) && aiInstructions[car].regularAI; });
}

AIEntity TutorialInstructions::MakeTeam(std::array<int, 2> cars) const {
    AIEntity team{.carIndexes = cars, .active = TutoInstructionIsRegularAI(cars)};
    for (const int car : cars) {
        if (car < 0 || car >= std::ssize(aiInstructions)) continue;
        const DriverInstructions& driver = aiInstructions[car];
        // Each level is raised on its own, so drivers with boost 3 and 1 and drive mode 2 and 4
        // can give a team with 3 and 4.
        team.boostLevel = std::max(team.boostLevel, driver.BoostLevel);
        team.driveModeLevel = std::max(team.driveModeLevel, driver.DriveModeLevel);
        team.tireSelectionLevel = std::max(team.tireSelectionLevel, driver.TireSelectionLevel);
    }
    return team;
}

TutorialScript::TutorialScript(std::shared_ptr<const TutorialInstructions> instructions)
    : m_instructions(std::move(instructions)) {
    for (const DriverInstructions& driver : m_instructions->aiInstructions) {
        // Adds a row of false flags as long as the driver's orders, so m_isDone can be indexed by
        // car and order.
        m_isDone.emplace_back(driver.m_instructions.size());
    }
}

void TutorialScript::UpdateTutoInstructions(Race& race) {
    const auto cars = std::min(static_cast<size_t>(race.CarCount), m_instructions->aiInstructions.size());
    for (size_t car = 0; car < cars; ++car) {
        const DriverInstructions& driver = m_instructions->aiInstructions[car];
        if (driver.regularAI) continue;
        const CarProgress& progress = race.progress[car];
        for (size_t i = 0; i < driver.m_instructions.size(); ++i) {
            const DriverInstruction& instruction = driver.m_instructions[i];
            // The lap must match exactly, while the point may already be passed: an order for lap
            // 2, point 300 fires at the first update in lap 2 with an index of 300 or more. One
            // whose lap goes by unmet is not made up for later.
            if (m_isDone[car][i] || instruction.m_lap != progress.currentLapNb ||
                instruction.m_pointInCircuit > progress.currentIndexOnRacingLine) {
                continue;
            }
            // The condition above stays true for the rest of the lap, so without this flag the
            // order would be repeated at every update.
            m_isDone[car][i] = true;
            DoInstruction(race, static_cast<int>(car), instruction);
        }
    }
}

} // namespace torvane
