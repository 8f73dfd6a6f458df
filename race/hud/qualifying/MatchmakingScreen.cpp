/*
 * Fills the results of the practice lap while the cars finish. HearBegin starts a new ranking,
 * HearFinished hands it one car after another, and the ranking decides which of them get a line
 * and when the button to the tyres appears. Each line then draws itself from its entry and the
 * race model.
 */
#include "race/hud/qualifying/MatchmakingScreen.h"

#include "engine/scene/ComponentClass.h"
#include "race/model/RaceModel.h"
#include "race/model/TimeTexts.h"
#include "ui/common/Pictures.h"

namespace torvane {

COMPONENT(QualifResultEntryUIListElement, "Rectangle")
COMPONENT(QualifResultEntryUIList, "Rectangle")
COMPONENT(MatchmakingScreen)

void QualifResultEntryUIListElement::UpdateElement() {
    const RaceModel& model = System<RaceModel>();
    const QualifResultEntry& entry = Data();
    const DriverVO& driver = model.race.drivers[entry.CarIndex];
    driverPosition->SetText(std::to_string(entry.DriverPosition + 1));
    // The player's own colour goes before the opponent's.
    driverPosition->color = entry.IsPlayer ? playerPosColor : entry.IsOpponent ? opponentPosColor : baseColorText;
    driverImage->picture = PersonPicture(driver.Id);
    driverShortName->SetText(driver.ShortName);
    lapTime->SetText(LapTimeText(model.ShownTime(entry.LapTime)));
    timeGap->SetText(GapText(model.ShownTime(entry.Gap)));
    own->SetActive(entry.IsPlayer);
}

void MatchmakingScreen::OnCreated() {
    System<EventService>().AddListener(*this, &MatchmakingScreen::HearBegin);
    System<EventService>().AddListener(*this, &MatchmakingScreen::HearFinished);
}

void MatchmakingScreen::HearBegin(const OnQualifBegin&) {
    m_ranking.emplace(System<RaceTicket>().mode, System<RaceModel>().race.CarCount);
    // Other modes leave the height as the layout has it.
    if (System<RaceTicket>().IsDaily()) ground->size.y = heightOfDaily;
    carEntriesList->Clear();
    buttonTyreSelect->SetActive(false);
}

void MatchmakingScreen::HearFinished(const OnFreePracticeFinished& event) {
    // The tutorial's grid is prescribed: nobody drives for it.
    if (!m_ranking) return;
    const RaceModel& model = System<RaceModel>();
    const PlayerModel& player = System<PlayerModel>();
    const int car = event.indexCar;
    const std::string& team = model.TeamOf(car).Id;
    // Without a rival the id is empty, and an empty one must not match any team.
    const bool isOpponent = !player.OpponentId.empty() && team == player.OpponentId;
    // Every car has to be passed on in the order of finishing, even one that gets no line, because
    // the ranking counts the calls to know the position.
    if (m_ranking->Add(car, model.race.progress[car].lapTimes[0], team == player.Id, isOpponent)) {
        // The last row is this car's, since Add has just returned true.
        carEntriesList->Add(m_ranking->Rows().back());
    }
    buttonTyreSelect->SetActive(m_ranking->IsTyreChoiceOpen());
}

} // namespace torvane
