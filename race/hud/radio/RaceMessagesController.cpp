/*
 * Connects the events of the race and its screen with the queue of RaceMessages, and the queue's
 * signals with the panels. News and questions pass CanSay, are worded by a fresh RaceMessageTexts
 * and then wait for their turn or are shown at once; OnFrame moves the queue on. Pit stops, laps,
 * breakdowns and the results take back what no longer applies. A hint can also light up a control,
 * which m_highlighted holds until the light is put out.
 */
#include "race/hud/radio/RaceMessagesController.h"

#include "cards/items/DatabaseService.h"
#include "core/audio/SoundManager.h"
#include "engine/scene/ComponentClass.h"
#include "player/record/UserService.h"

namespace torvane {

COMPONENT(RaceMessagesController)

void RaceMessagesController::OnCreated() {
    EventService& events = System<EventService>();
    events.AddListener(*this, &RaceMessagesController::HearAsked);
    events.AddListener(*this, &RaceMessagesController::HearNews);
    events.AddListener(*this, &RaceMessagesController::HearHint);
    events.AddListener(*this, &RaceMessagesController::HearClosed);
    events.AddListener(*this, &RaceMessagesController::HearStopOrdered);
    events.AddListener(*this, &RaceMessagesController::HearPitStop);
    events.AddListener(*this, &RaceMessagesController::HearLapDone);
    events.AddListener(*this, &RaceMessagesController::HearBroken);
    events.AddListener(*this, &RaceMessagesController::HearRetired);
    events.AddListener(*this, &RaceMessagesController::HearResults);
    m_messages.OnMessage.Add(*this, [this](const RaceMessage& message, RaceMessages::Panel panel) {
        // The enum value is the index, so the list needs three entries in the order of
        // RaceMessages::Panel; at throws on a shorter one.
        panels.at(static_cast<size_t>(panel))->Show(message);
    });
    m_messages.OnTutoMessage.Add(*this, [this](const TutoMessage& message, RaceMessages::Panel panel) {
        CrewMessagePanel& words = *panels.at(static_cast<size_t>(panel));
        words.Show(message);
        ShowHint(message);
        if (message.step == static_cast<int>(PostTutorialManager::PostTutoStep::ZOOM))
            m_guide.ShowPinch(words.tutoIcon->Object());
    });
    m_messages.OnClose.Add(*this, [this](bool isGentle) {
        // A gentle close leaves the light on for the rest of its own time; a sudden one puts it
        // out too.
        if (!isGentle) StopHighlight();
        for (const auto& panel : panels) panel->Close(isGentle);
    });
}

// Built anew for each use, so that the cards and the race are those of this moment. An empty
// second slot gives no second driver.
RaceMessageTexts RaceMessagesController::Crew() const {
    const UserService& user = System<UserService>();
    const int second = m_model.race.playerCars[1];
    const DatabaseService& cards = System<DatabaseService>();
    return {m_model, CrewRoster(user.Inventory.GetEquipedItemsByType(InventoryItem::RACING_CREW),
                                second == -1 ? nullptr : cards.GetItemFromDB(m_model.race.drivers[second].Id))};
}

bool RaceMessagesController::CanSay(RaceMessageCondition condition, int driver) const {
    // IsReady comes first, so a race that isn't ready is not read for the crew.
    return m_model.IsReady && Crew().CheckCondition(condition, driver);
}

void RaceMessagesController::OnFrame() { m_messages.Update(World::Current().clock.FrameTime(), !IsInterrupted()); }

void RaceMessagesController::HearAsked(const OnCrewAsked& event) {
    constexpr int kAnswer = 5;
    if (!CanSay(event.condition, event.driver)) return;
    const RaceMessage answer = Crew().NewMessage(event.condition, event.driver, kAnswer);
    // The words are compared, so unasked news is told again when a number in it has changed, from
    // 2.5 laps to 2.4 for instance.
    if (event.comesByItself && m_messages.WasSaidLast(answer)) return;
    if (event.comesByItself && IsInterrupted()) {
        // Worded now but said after the interruption, with the numbers of now. A real question is
        // answered even during it.
        m_messages.AddMessage(answer, m_model.Moment().tutorial);
    } else {
        m_messages.SendRaceMessage(answer);
    }
}

void RaceMessagesController::HearNews(const OnCrewNews& event) {
    if (!CanSay(event.condition, event.driver)) return;
    RaceMessage message = Crew().NewMessage(event.condition, event.driver, event.priority, event.detail);
    message.autoCloseMessage = !event.staysOpen;
    // The sound comes with the order, not when the words appear, and not for a refused message.
    if (m_messages.AddMessage(std::move(message), m_model.Moment().tutorial))
        System<SoundManager>().PlaySound("Radio", 0.2f);
}

std::optional<int> RaceMessagesController::RivalsSlot(int car) const {
    if (m_model.phase != RacingState::RACE) return std::nullopt;
    const RacePlayer& team = m_model.TeamOf(car);
    if (team.Id != System<PlayerModel>().OpponentId) return std::nullopt;
    // The place in Positions is the slot: with cards aside and cars 4 and 9 in it, car 9 has slot
    // 1.
    return static_cast<int>(std::ranges::find(team.Positions, car) - team.Positions.begin());
}

void RaceMessagesController::HearPitStop(const OnPitStop& event) {
    if (m_model.race.IsPlayers(event.indexCar)) m_messages.DropStopAdvice(m_model.race.DriverSlot(event.indexCar));
    if (!RivalsSlot(event.indexCar)) return;
    // Without a driver both rival cars count as the same kind, so once a stop was said, the next
    // one is refused.
    HearNews({.condition = RaceMessageCondition::OPPONENT_PITSTOP, .detail = static_cast<float>(event.tireType)});
}

// Nobody stops in the last lap, and whoever is at the finish needs no advice at all.
void RaceMessagesController::HearLapDone(const OnLapDone& event) {
    const Race& race = m_model.race;
    if (!race.IsPlayers(event.indexCar)) return;
    const int driver = race.DriverSlot(event.indexCar);
    // Of 5 laps, 4 means that the last one begins, and 5 the finish.
    if (event.currentLap == race.LapNb - 1) m_messages.DropStopAdvice(driver);
    if (event.currentLap >= race.LapNb) m_messages.DropAllAbout(driver);
}

// It still rolls for a while, but nothing that is said could help it any more.
void RaceMessagesController::HearBroken(const OnCarBroken& event) {
    if (m_model.race.IsPlayers(event.indexCar)) m_messages.DropAllAbout(m_model.race.DriverSlot(event.indexCar));
}

void RaceMessagesController::HearRetired(const OnCarRetired& event) {
    const std::optional<int> slot = RivalsSlot(event.indexCar);
    if (slot) HearNews({.condition = RaceMessageCondition::OPPONENT_CRASH, .detail = static_cast<float>(*slot)});
}

void RaceMessagesController::HearResults(const OnRaceResultPanelDisplay&) { m_messages.StopAllMessages(); }

void RaceMessagesController::ShowHint(const TutoMessage& message) {
    constexpr double kLightTime = 10;
    System<SoundManager>().PlaySound("Notification2", 0.4f);
    if (message.objectToHighlight.empty()) return;
    StopHighlight();
    m_highlighted = World::Current().FindObject(message.objectToHighlight);
    if (!m_highlighted) return;
    m_guide.Lift(*m_highlighted, {.hasHand = false, .isAlone = false});
    // The call of an earlier hint would end the new light too soon: raised 6 seconds before, it
    // would leave only 4.
    CancelCalls("StopHighlight");
    CallLater("StopHighlight", kLightTime, [this] { StopHighlight(); });
}

void RaceMessagesController::StopHighlight() {
    if (m_highlighted) m_guide.PutBack(*m_highlighted);
    m_highlighted = nullptr;
}

} // namespace torvane
