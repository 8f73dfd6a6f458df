#pragma once
#include "engine/base/Members.h"
#include "race/sim/Race.h"

namespace torvane {

// What a tutorial race's drivers do, whatever happens around them.

enum class InstructionType { Pitstop = 0, switchDriveMode = 1, pushToPass = 2, switchTire = 3 };

struct DriverInstruction {
    InstructionType m_type = InstructionType::Pitstop;
    // On the driver's line, in the lap after so many completed ones.
    int32_t m_pointInCircuit = 0;
    int32_t m_lap = 0;
    // The drive mode, or the tyre from 0 on.
    int32_t data = 0;
    MEMBERS(m_type, m_pointInCircuit, m_lap, data)
};

struct DriverInstructions {
    std::vector<DriverInstruction> m_instructions;
    // Decides for himself, with these levels of skill.
    bool regularAI = false;
    int32_t BoostLevel = 0;
    int32_t DriveModeLevel = 0;
    int32_t TireSelectionLevel = 0;
    MEMBERS(m_instructions, regularAI, BoostLevel, DriveModeLevel, TireSelectionLevel)
};

struct TutorialInstructions {
    // By car.
    std::vector<DriverInstructions> aiInstructions;
    std::vector<TireType> startingTire;
    // The places of the player's cars, of his rival's and of all others.
    std::vector<int32_t> playerAndRivalPos;
    MEMBERS(aiInstructions, startingTire, playerAndRivalPos)

    // One of the team's two cars decides for itself.
    bool TutoInstructionIsRegularAI(std::array<int, 2> cars) const;
    // An opponent's team as good as the better of its two drivers.
    AIEntity MakeTeam(std::array<int, 2> cars) const;
};

// Gives the orders of the points that the cars have reached or passed since the last step.
class TutorialScript {
public:
    explicit TutorialScript(std::shared_ptr<const TutorialInstructions> instructions);

    void UpdateTutoInstructions(Race& race);

private:
    std::shared_ptr<const TutorialInstructions> m_instructions;
    std::vector<std::vector<bool>> m_isDone;
};

} // namespace torvane
