#include "progression/rules/LevelTutorial.h"

namespace torvane {

using enum TutorialState;

void LevelTutorial::LeadToLevels() {
    const User& user = m_player.User;
    if (user.TutoState == DONE && user.Level >= 2) m_player.SetTutorialStep(HQ_ON_LEVEL_2);
    if (user.TutoState == DONE_DRIVER && user.Level >= 3) m_player.SetTutorialStep(HQ_ON_LEVEL_3);
}

void LevelTutorial::GoOnWithBuilding() {
    const TutorialState state = m_player.User.TutoState;
    if (state == DONE || state == DONE_DRIVER || state == HQ_ON_LEVEL_3) m_player.DelayedIncrementTutorialStep();
}

// Two levels often come together, and the player claims them in any order, also while he still learns of his drivers: a
// step whose level he has goes on.
void LevelTutorial::BeginFrame() {
    const TutorialState state = m_player.User.TutoState;
    const bool waitsForMarketing = state == DONE_DRIVER || state == HQ_ON_LEVEL_3;
    const bool isOver = (state == HQ_ON_LEVEL_2 && IsClaimed(2)) || (waitsForMarketing && IsClaimed(3));
    if (!isOver) return;
    m_player.IncrementTutorialStep();
    m_player.RequestSaveUser();
}

bool LevelTutorial::IsClaimed(int32_t level) const {
    return std::ranges::any_of(m_levels.GetMilestones(), [level](const NewLevelMilestonesContent& milestone) {
        return milestone.level == level && milestone.isClaimed;
    });
}

} // namespace torvane
