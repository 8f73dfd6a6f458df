/*
 * Keeps hints and messages in two queues and lets one speak at a time. Update has to be called
 * again and again: it counts down the pause, then the time of the message on the screen, and takes
 * the next one when both are over, hints first. Answers go around the queues through
 * SendRaceMessage. The signals carry the result to whoever draws it.
 */
#include "race/hud/radio/RaceMessages.h"

namespace torvane {
namespace {

// Seconds of silence after a message.
constexpr float kPause = 2.5f;

RaceMessages::Panel PanelFor(int driver) {
    return driver == -1 ? RaceMessages::Panel::Top : RaceMessages::Panel::Bottom;
}

} // namespace

// Kind and slot are compared, not the words. A question may be asked again once it neither waits
// nor speaks; all other messages count as said for good.
bool RaceMessages::WasSaid(const RaceMessage& message) const {
    const auto isLike = [&](const RaceMessage& other) { return other.IsLike(message); };
    if (!IsTriggeredByPlayer(message.condition) && std::ranges::any_of(m_seenMessages, isLike)) return true;
    return std::ranges::any_of(m_messageQueue, isLike) ||
           (m_currentMessage && m_messageTimer > 0 && isLike(*m_currentMessage));
}

bool RaceMessages::AddMessage(RaceMessage message, TutorialState tutorial, bool isExceptional) {
    const TutorialState first = isExceptional ? TutorialState::WELCOME_PACK : TutorialState::DONE;
    if (m_noMore || tutorial < first || WasSaid(message)) return false;
    if (!m_checkCondition(message.condition, message.driver)) return false;
    // Behind those of equal priority, which so keep their order: a 3 goes into 2, 3, 5 just before
    // the 5. The search needs the queue to stay sorted.
    const auto place = std::ranges::upper_bound(m_messageQueue, message.priority, {}, &RaceMessage::priority);
    m_messageQueue.insert(place, std::move(message));
    return true;
}

void RaceMessages::AddTutoMessage(TutoMessage message) {
    if (!m_noMore) m_tutoQueue.push_back(std::move(message));
}

void RaceMessages::ForgetHint(int step) {
    std::erase_if(m_tutoQueue, [step](const TutoMessage& message) { return message.step == step; });
}

void RaceMessages::SendRaceMessage(const RaceMessage& message) {
    if (!m_checkCondition(message.condition, message.driver)) return;
    const Panel panel = message.autoCloseMessage ? PanelFor(message.driver) : Panel::Center;
    bool& isOpen = m_isOpen.at(static_cast<size_t>(panel));
    // Said twice, it stands there already.
    if (isOpen && !m_lastMessageText.empty() && m_lastMessageText == message.messageText) return;
    isOpen = true;
    m_lastMessageText = message.messageText;
    m_currentMessage = message;
    // Noted only when it is really said, so one that was dropped while it waited can be ordered
    // again.
    m_seenMessages.push_back(message);
    m_messageTimer = message.time;
    m_autoCloseMessage = message.autoCloseMessage;
    OnMessage(message, panel);
}

void RaceMessages::Update(float delta, bool mayBegin) {
    if (m_waitTimer > 0) {
        m_waitTimer -= delta;
    } else if (m_messageTimer > 0) {
        m_messageTimer -= delta;
        // A message that stays only runs out of time here: its panel remains, and the next in the
        // queue may follow without a pause.
        if (m_messageTimer <= 0 && m_autoCloseMessage) EndMessage();
    } else if (mayBegin) {
        SendNext();
    }
}

void RaceMessages::EndMessage() {
    m_isOpen = {};
    m_messageTimer = 0;
    m_waitTimer = kPause;
    OnClose(true);
}

void RaceMessages::SendNext() {
    if (!m_tutoQueue.empty()) {
        const TutoMessage message = std::move(m_tutoQueue.front());
        m_tutoQueue.erase(m_tutoQueue.begin());
        m_messageTimer = message.time;
        // Otherwise Drop could take the hint for the message before it and end it.
        m_currentMessage.reset();
        m_isOpen.at(static_cast<size_t>(PanelFor(message.driver))) = true;
        OnTutoMessage(message, PanelFor(message.driver));
    } else if (!m_messageQueue.empty()) {
        const RaceMessage message = std::move(m_messageQueue.front());
        m_messageQueue.erase(m_messageQueue.begin());
        SendRaceMessage(message);
    }
}

// The panels count as open still: the same question stays unanswered until something else was said.
void RaceMessages::CloseMessage() {
    // One that was to stay has gone; what comes next has its time.
    m_autoCloseMessage = true;
    OnClose(false);
}

void RaceMessages::DropStopAdvice(int driver) {
    using enum RaceMessageCondition;
    Drop([driver](const RaceMessage& message) {
        return message.driver == driver && (message.condition == INT_TIRE || message.condition == INT_FUEL);
    });
}

void RaceMessages::DropAllAbout(int driver) {
    Drop([driver](const RaceMessage& message) { return message.driver == driver; });
}

void RaceMessages::Drop(const std::function<bool(const RaceMessage&)>& isOld) {
    std::erase_if(m_messageQueue, isOld);
    // The current message is kept after its end, so without IsSpeaking an old one would close the
    // panels and start the pause again.
    if (IsSpeaking() && m_currentMessage && isOld(*m_currentMessage)) EndMessage();
}

void RaceMessages::StopAllMessages() {
    m_messageQueue.clear();
    m_tutoQueue.clear();
    m_messageTimer = 0;
    m_noMore = true;
    CloseMessage();
}

} // namespace torvane
