#pragma once
#include "hq/screens/place/HqFacilitiesMessage.h"
#include "player/PlayerEvents.h"

#include <deque>

namespace torvane {

// Lets the staff speak while the player looks at his buildings, one after the other. It rests while another tab is
// open.
class HqFacilitiesMessagesController : public Component {
public:
    // Waits for its turn. What is said already, or isn't true, is left out.
    void AddMessage(Message message);
    // Where the message leads to.
    void CallMessageAction();
    void CloseMessage();
    OPERATIONS(CallMessageAction)

    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override { CloseMessage(); }
    void OnFrame() override;

    Ref<HqFacilitiesMessage> messageContainer;
    MEMBERS(messageContainer)

private:
    void HearCashLimit(const OnCashLimitReached&) { AddMessage(m_staff.CashLimitReached()); }
    void HearJobDone(const OnTimedEventDone& news);
    void HearIncomeCollected(const OnDailyIncomeCollected&);
    void SendNext();
    bool CanSpeak() const;

    StaffMessages& m_staff = System<StaffMessages>();
    std::deque<Message> m_messageQueue;
    std::optional<Message> m_currentMessage;
    // For which the bubble is still shown, and which pass before the next one.
    float m_timer = 0;
    float m_waitTimer = 0;
};

} // namespace torvane
