#pragma once
#include "onboarding/rules/StepOutlook.h"
#include "player/record/UserService.h"

namespace torvane {

// Leads a new player: does the work of each step that the tutorial comes to, and goes on by itself when what a step
// waits for is done already or can't happen any more.
class Tutorial : public WorldSystem, public Tracked {
public:
    Tutorial();

    // Whoever has changed the step has finished by then.
    void EndFrame() override;

private:
    void EnterStep();
    void GoOnWithoutPlayer();

    UserService& m_player = System<UserService>();
    bool m_isEntering = false;
};

} // namespace torvane
