#pragma once
#include "core/kinds/TutorialState.h"
#include "engine/scene/Signal.h"
#include "race/hud/radio/CrewRoster.h"

#include <optional>

namespace torvane {

// What the crew says, finished.
struct RaceMessage {
    std::string messageText;
    // Who speaks; none for a voice without a card.
    std::shared_ptr<Item> item;
    // Seconds.
    float time = 8;
    // The lowest is said first.
    int priority = 5;
    RaceMessageCondition condition = RaceMessageCondition::NONE;
    // The slot that it is about, -1 for none.
    int driver = -1;
    // It goes when its time is over; others stay until something ends them.
    bool autoCloseMessage = true;

    bool IsLike(const RaceMessage& other) const { return condition == other.condition && driver == other.driver; }
};

// A hint at the screen itself, said before all others.
struct TutoMessage {
    std::string messageText;
    // The number of its picture.
    int step = 0;
    float time = 4;
    int driver = -1;
    // The control that is meant; empty for none.
    std::string objectToHighlight;
};

// Decides which messages are said, in which order and for how long.
class RaceMessages {
public:
    // Where they appear: above the drivers, below the top panel, or in the middle until the player goes on.
    enum class Panel { Bottom, Top, Center };

    // Whether somebody can say it, asked when it is ordered and again when its turn has come.
    using Condition = std::function<bool(RaceMessageCondition condition, int driver)>;
    explicit RaceMessages(Condition checkCondition) : m_checkCondition(std::move(checkCondition)) {}

    Signal<const RaceMessage&, Panel> OnMessage;
    Signal<const TutoMessage&, Panel> OnTutoMessage;
    // All panels: gently, or at once.
    Signal<bool> OnClose;

    // True when it will be said, which the radio's crackle announces. Each kind is said once for each driver.
    // `isExceptional` ones are said during the tutorial too.
    bool AddMessage(RaceMessage message, TutorialState tutorial, bool isExceptional = false);
    void AddTutoMessage(TutoMessage message);
    // It isn't said any more if its turn hasn't come yet.
    void ForgetHint(int step);
    // At once: the answer to a question. One that nobody can answer leaves the message that is on the screen alone.
    void SendRaceMessage(const RaceMessage& message);
    bool IsSpeaking() const { return m_messageTimer > 0; }
    bool WasSaidLast(const RaceMessage& message) const { return m_lastMessageText == message.messageText; }
    // `mayBegin`: what waits for its turn can be said.
    void Update(float delta, bool mayBegin = true);

    void CloseMessage();
    // The driver has new tyres and fuel, comes in for them or can't any more: advice about the old ones goes, also what
    // waits.
    void DropStopAdvice(int driver);
    // His race is over.
    void DropAllAbout(int driver);
    // For the rest of the race.
    void StopAllMessages();

private:
    bool WasSaid(const RaceMessage& message) const;
    void SendNext();
    void EndMessage();
    // Also the one on the screen.
    void Drop(const std::function<bool(const RaceMessage&)>& isOld);

    Condition m_checkCondition;
    bool m_noMore = false;
    // Until the message on the screen has had its time, and the pause after it.
    float m_messageTimer = 0;
    float m_waitTimer = 0;
    bool m_autoCloseMessage = true;
    std::optional<RaceMessage> m_currentMessage;
    std::vector<RaceMessage> m_messageQueue;
    std::vector<RaceMessage> m_seenMessages;
    std::vector<TutoMessage> m_tutoQueue;
    std::string m_lastMessageText;
    std::array<bool, 3> m_isOpen{};
};

} // namespace torvane
