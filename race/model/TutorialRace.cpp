/*
 * Reads what a tutorial race prescribes and forces it upon a race. The instructions are loaded by
 * step and then handed to the functions that replace car stats and starting tyres. TutorialGrid
 * gives the places by which the stats are graded, so a car further back is also a slower one.
 */
#include "race/model/TutorialRace.h"

#include "core/content/BuiltInData.h"
#include "engine/base/Contains.h"

#include <algorithm>

namespace torvane {

namespace {

// Between one place and the next.
constexpr float kTorqueStep = 25;

} // namespace

std::shared_ptr<const TutorialInstructions> LoadTutorialInstructions(int tutoStep) {
    if (tutoStep < 0) return nullptr;
    // Step 0 reads the name without a number, step 1 the one with 1, and all later steps share the
    // one with 2.
    const std::string name = "Tuto/TutoInstructions" + (tutoStep == 0 ? "" : std::to_string(std::min(tutoStep, 2)));
    return std::make_shared<const TutorialInstructions>(ReadBuiltInData<TutorialInstructions>(name));
}

void OverrideCarStats(Race& race, const TutorialInstructions& instructions) {
    const TuningValues& tuning = race.rules.tuning;
    const std::vector<int> grid = TutorialGrid(instructions, race.CarCount);
    for (int car = 0; car < race.CarCount; ++car) {
        // Place 0 gets the full torque; place 3 gets 75 less.
        race.stats[car].Torque = tuning.maxTorque - static_cast<float>(grid[car]) * kTorqueStep;
        // The physics multiply this by the slip, so a positive base value has to turn negative for
        // the tyres to push against the slide.
        race.stats[car].CorneringStiffness = -tuning.baseCorneringStiffness;
        race.stats[car].AeroDrag = tuning.baseAeroDrag;
        race.CornerSpeedBonus[car] = 0;
    }
}

void OverrideCarStartingTyre(Race& race, const TutorialInstructions& instructions) {
    // The two lists are read in pairs, and what the longer one has beyond the shorter is ignored.
    const size_t count = std::min(instructions.startingTire.size(), instructions.playerAndRivalPos.size());
    for (size_t i = 0; i < count; ++i) {
        race.tires.at(instructions.playerAndRivalPos[i]).SelectTire(race.rules, instructions.startingTire[i], -1);
    }
}

// Prescribed places 4 and 3 among 6 cars give 4, 3, 0, 1, 2, 5. The result has at least carCount
// entries, which OverrideCarStats relies on when it reads one for each car.
std::vector<int> TutorialGrid(const TutorialInstructions& instructions, int carCount) {
    std::vector<int> grid(instructions.playerAndRivalPos.begin(), instructions.playerAndRivalPos.end());
    for (int place = 0; static_cast<int>(grid.size()) < carCount; ++place) {
        if (!Contains(instructions.playerAndRivalPos, place)) {
            grid.push_back(place);
        }
    }
    return grid;
}

} // namespace torvane
