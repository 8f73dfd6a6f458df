#include "race/hud/qualifying/MatchmakingScreen.h"

#include "engine/scene/ComponentClass.h"
#include "race/hud/TimeTexts.h"
#include "race/model/RaceModel.h"
#include "ui/common/Pictures.h"

namespace torvane {

COMPONENT(QualifResultEntryUIListElement, "Rectangle")
COMPONENT(QualifResultEntryUIList, "Rectangle")
COMPONENT(MatchmakingScreen)

void QualifResultEntryUIListElement::UpdateElement() {
    const RaceModel& model = System<RaceModel>();
    const QualifResultEntry& entry = Data();
    const DriverVO& driver = model.race.drivers[entry.CarIndex];
    m_driverPosition->SetText(std::to_string(entry.DriverPosition + 1));
    m_driverPosition->color = entry.IsPlayer     ? m_playerPosColor
                              : entry.IsOpponent ? m_opponentPosColor
                                                 : m_baseColorText;
    m_driverImage->picture = PersonPicture(driver.Id);
    m_driverShortName->SetText(driver.ShortName);
    m_lapTime->SetText(LapTimeText(model.ShownTime(entry.LapTime)));
    m_timeGap->SetText(GapText(model.ShownTime(entry.Gap)));
    own->SetActive(entry.IsPlayer);
}

void MatchmakingScreen::OnCreated() {
    System<EventService>().AddListener(*this, &MatchmakingScreen::HearBegin);
    System<EventService>().AddListener(*this, &MatchmakingScreen::HearFinished);
}

void MatchmakingScreen::HearBegin(const OnQualifBegin&) {
    m_ranking.emplace(System<SceneTransitionController>().LastRaceMode, System<RaceModel>().race.CarCount);
    carEntriesList->Clear();
    m_buttonTyreSelect->SetActive(false);
}

void MatchmakingScreen::HearFinished(const OnFreePracticeFinished& event) {
    // The tutorial's grid is prescribed: nobody drives for it.
    if (!m_ranking) return;
    const RaceModel& model = System<RaceModel>();
    const PlayerModel& player = System<PlayerModel>();
    const int car = event.indexCar;
    const std::string& team = model.TeamOf(car).Id;
    const bool isOpponent = !player.OpponentId.empty() && team == player.OpponentId;
    if (m_ranking->Add(car, model.race.progress[car].lapTimes[0], team == player.Id, isOpponent)) {
        carEntriesList->Add(m_ranking->Rows().back());
    }
    m_buttonTyreSelect->SetActive(m_ranking->IsTyreChoiceOpen());
}

} // namespace torvane
