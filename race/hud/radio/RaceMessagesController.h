#pragma once
#include "core/events/EventService.h"
#include "race/hud/radio/CrewMessagePanel.h"
#include "race/hud/radio/HudEvents.h"
#include "race/hud/radio/RaceMessageTexts.h"
#include "race/model/RaceFlowEvents.h"
#include "ui/common/OnboardingGuide.h"

namespace torvane {

// The crew's radio: hears what happens and what the player asks, and says what his crew makes of it.
class RaceMessagesController : public Component {
public:
    void OnCreated() override;
    void OnFrame() override;

    // By RaceMessages::Panel.
    std::vector<Ref<CrewMessagePanel>> panels;
    MEMBERS(panels)

private:
    // The crew as it is, and the race as it stands.
    RaceMessageTexts Crew() const;
    bool CanSay(RaceMessageCondition condition, int driver) const;
    void HearAsked(const OnCrewAsked& event);
    void HearNews(const OnCrewNews& event);
    void HearHint(const OnScreenHint& event) { m_messages.AddTutoMessage(event.message); }
    void HearClosed(const OnRadioClosed& event) {
        m_messages.ForgetHint(event.hint);
        m_messages.CloseMessage();
    }
    void HearStopOrdered(const OnStopOrdered& event) { m_messages.DropStopAdvice(event.driver); }
    void HearPitStop(const OnPitStop& event);
    void HearLapDone(const OnLapDone& event);
    void HearBroken(const OnCarBroken& event);
    void HearRetired(const OnCarRetired& event);
    void HearResults(const OnRaceResultPanelDisplay&);
    // The slot of a car in the rival's team; none for all others.
    std::optional<int> RivalsSlot(int car) const;
    // The manager has the word, or something else stops the race until the player has done it.
    bool IsInterrupted() const { return m_guide.IsSpeaking() || m_model.IsPaused(); }
    void ShowHint(const TutoMessage& message);
    void StopHighlight();

    const RaceModel& m_model = System<RaceModel>();
    OnboardingGuide& m_guide = System<OnboardingGuide>();
    RaceMessages m_messages{[this](RaceMessageCondition condition, int driver) { return CanSay(condition, driver); }};
    // What the last hint points at, for a little longer than its words are there.
    Ref<SceneObject> m_highlighted;
};

} // namespace torvane
