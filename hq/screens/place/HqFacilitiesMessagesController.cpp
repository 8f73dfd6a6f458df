/*
 * Collects messages from the staff when it is enabled and when events come in, keeps them in a
 * queue sorted by priority, and shows them one at a time. Each frame either counts down the bubble
 * on show, counts down the pause after it, or sends the next from the queue. A message is checked
 * when it is queued and again when its turn comes, as its condition may have changed meanwhile.
 * Closing drops the current message but leaves the queue as it is.
 */
#include "hq/screens/place/HqFacilitiesMessagesController.h"

#include "core/audio/SoundManager.h"
#include "core/events/EventService.h"
#include "engine/scene/ComponentClass.h"
#include "hq/screens/place/BuildingVisit.h"
#include "ui/common/HomeStage.h"
#include "ui/common/home/BottomPanelController.h"

namespace torvane {

COMPONENT(HqFacilitiesMessagesController)

namespace {

constexpr float kPause = 1;

} // namespace

void HqFacilitiesMessagesController::OnCreated() {
    messageContainer->Object().SetActive(false);
    System<EventService>().AddListener(*this, &HqFacilitiesMessagesController::HearCashLimit);
    System<EventService>().AddListener(*this, &HqFacilitiesMessagesController::HearJobDone);
    System<EventService>().AddListener(*this, &HqFacilitiesMessagesController::HearIncomeCollected);
}

void HqFacilitiesMessagesController::HearJobDone(const OnTimedEventDone& news) {
    if (news.EventID == TimedEvent::kResearch) AddMessage(m_staff.ResearchCompleted());
}

// It can be collected above the building while somebody still asks for it.
void HqFacilitiesMessagesController::HearIncomeCollected(const OnDailyIncomeCollected&) {
    const bool isAskedFor =
        m_currentMessage && m_currentMessage->condition == HqFacilitiesMessageCondition::DAILY_INCOME_AVAILABLE;
    if (isAskedFor) CloseMessage();
}

void HqFacilitiesMessagesController::OnEnabled() {
    // A pause comes first even when messages are waiting already.
    m_waitTimer = kPause;
    for (Message& message : m_staff.CheckNewMessages()) AddMessage(std::move(message));
}

void HqFacilitiesMessagesController::AddMessage(Message message) {
    const auto isSame = [&](const Message& waiting) {
        return waiting.condition == message.condition && waiting.building == message.building;
    };
    // Messages with condition NONE are never taken for duplicates, so several of them can wait
    // together.
    const bool isSaidAlready =
        message.condition != HqFacilitiesMessageCondition::NONE && std::ranges::any_of(m_messageQueue, isSame);
    if (isSaidAlready || !m_staff.CheckCondition(message)) return;
    // The lowest number speaks first, and equals keep their order of arrival: with 1, 2, 2, 3
    // waiting, a new 2 goes in just before the 3.
    const auto place = std::ranges::upper_bound(m_messageQueue, message.priority, {}, &Message::priority);
    m_messageQueue.insert(place, std::move(message));
}

bool HqFacilitiesMessagesController::CanSpeak() const {
    const BuildingVisit* visit = FindSystem<BuildingVisit>();
    return visit && visit->IsClosed() && !System<HomeStage>().IsTaken();
}

void HqFacilitiesMessagesController::OnFrame() {
    // The pause doesn't run down either while nobody may speak.
    if (!CanSpeak()) return CloseMessage();
    const float seconds = World::Current().clock.FrameTime();
    if (m_currentMessage) {
        m_timer -= seconds;
        if (m_timer <= 0) CloseMessage();
    } else if (m_waitTimer > 0) {
        m_waitTimer -= seconds;
    } else {
        SendNext();
    }
}

// One that is no longer true makes way for the next.
void HqFacilitiesMessagesController::SendNext() {
    while (!m_messageQueue.empty() && !m_currentMessage) {
        Message message = std::move(m_messageQueue.front());
        m_messageQueue.pop_front();
        if (m_staff.CheckCondition(message)) m_currentMessage = std::move(message);
    }
    if (!m_currentMessage) return;
    System<SoundManager>().PlaySound("Notification2", 0.8f);
    m_staff.MarkSaid(*m_currentMessage);
    m_timer = m_currentMessage->displayTime;
    messageContainer->Show(*m_currentMessage);
}

void HqFacilitiesMessagesController::CloseMessage() {
    // OnFrame calls this in each frame in which nobody may speak; without this check the pause
    // would start anew every time.
    if (!m_currentMessage) return;
    m_currentMessage.reset();
    m_waitTimer = kPause;
    messageContainer->Object().SetActive(false);
}

void HqFacilitiesMessagesController::CallMessageAction() {
    if (!m_currentMessage) return;
    // A copy, because CloseMessage empties m_currentMessage.
    const Message message = *m_currentMessage;
    CloseMessage();
    auto* tabs = FindSystem<BottomPanelController>();
    // Without the bottom panel this message is treated like the others and leads to its building,
    // if it has one.
    if (message.condition == HqFacilitiesMessageCondition::PI_MAX_REACHED && tabs)
        return tabs->OnWorkshopClicked(false);
    if (message.building == BuildingType::EMPTY) return;
    System<BuildingVisit>().EnterBuilding(BuildingHelper::GetParentBuilding(message.building));
}

} // namespace torvane
