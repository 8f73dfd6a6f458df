#pragma once
#include "core/kinds/TutorialState.h"
#include "engine/scene/Template.h"
#include "race/entry/rules/RaceRequests.h"
#include "race/entry/screens/RaceChoicePanel.h"
#include "ui/common/HomeStage.h"

#include <optional>

namespace torvane {

// Leads from home into a race: it opens the choice, takes the fee and goes over to the versus screen.
class PlayButton : public Component {
public:
    void PlayClicked();
    // Straight to a free race in his best category.
    void LaunchRandomRace(RaceMode mode);

    void OnStarted() override;
    // On the way to his first car he has no race to go to.
    void OnFrame() override;

    Ref<Button> button;
    // Copied beside the home, where it waits to be opened.
    std::shared_ptr<const Template> raceChoice;
    std::shared_ptr<const Template> versusScreenPrefab;
    MEMBERS(button, raceChoice, versusScreenPrefab)
    OPERATIONS(PlayClicked)

private:
    Routine GoBackToToday();
    void HearRaceWanted(const OnRaceWanted& news) { Launch(news.race); }
    void Launch(const RaceTicket& race);
    void BeginRace();

    Ref<RaceChoicePanel> m_raceChoicePanel;
    // For which the button was set.
    std::optional<TutorialState> m_tutorialState;
    // From the launch of a race until the home has gone: one at a time, and nothing else comes in its way.
    StageHold m_launch;
    bool m_isGoingBack = false;
};

} // namespace torvane
