#pragma once
#include "onboarding/rules/StepOutlook.h"
#include "player/PlayerEvents.h"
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
    // True while there is more to do at once.
    bool GoOn();
    void EnterStep();
    void HearArrival(const OnPlayerArrived&) { m_isArriving = true; }
    // Staff have switched it on: it acts once.
    void SkipIfWanted() const;
    // What the step waits for is done already, or can't happen any more.
    bool IsStepIdle() const;

    UserService& m_player = System<UserService>();
    bool m_isEntering = false;
    // Until he sees his home.
    bool m_isArriving = false;
};

} // namespace torvane
