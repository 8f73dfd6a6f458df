/*
 * Sets up a whole race from a few settings, computes it step by step and turns its results into a
 * report. A run prepares the model, drives a practice that gives the grid, starts the race and
 * then steps until the model says that it is completed. Results come in through the model's
 * events, while overlaps and distances from the line are gathered after each step. The model, the
 * player and the debug options are shared with the rest of the program, so every start sets them
 * again.
 */
#include "devtools/bench/RaceBench.h"

#include "core/config/DebugOptions.h"
#include "core/content/BuiltInData.h"
#include "core/util/ScreenshotFolder.h"
#include "devtools/bench/Minutes.h"
#include "engine/base/EnumNames.h"
#include "engine/base/Log.h"
#include "engine/platform/DataFolder.h"
#include "race/sim/WeatherCondition.h"

namespace torvane {

RaceBench::RaceBench() {
    m_model.OnRaceResult.Add(*this, [this](const RaceResult& result) { m_arrived.push_back(ReportOf(result)); });
    m_model.OnRaceCompleted.Add(*this, [this] { m_isCompleted = true; });
}

std::vector<int> RaceBench::Circuits() const {
    std::vector<int> ids;
    for (const CircuitVO& circuit : System<RacingContent>().circuits.GetList()) ids.push_back(circuit.Id);
    return ids;
}

// Ends at the completed event or after 2000 seconds of race time, whichever comes first. In the
// second case the report holds only the cars whose results have come in by then.
RaceBench::Report RaceBench::Run(const Settings& settings) {
    // Thousands of races would fill the memory of whoever reads all of the log.
    const LogCapture quiet;
    Start(settings);
    while (!IsOver() && m_model.race.time < kLongestRace) Step();
    return Result();
}

// The order matters: the grid comes from the practice, and an equal grid has to replace it before
// the race is started. The player's team is added last among those that decide, because a way of
// playing finds it at the back of that list.
void RaceBench::Start(const Settings& settings) {
    Prepare(settings);
    Practise();
    if (settings.areAlike) ShareGrid(settings.seed);
    m_model.StartMultiRace();
    if (!m_player.Id.empty()) m_model.race.AIEntities.push_back(TeamOfThePlayer());
    // Drops whatever an earlier run left behind, so that a bench can run many races one after the
    // other.
    m_arrived.clear();
    m_isCompleted = false;
    m_farthest = {};
    m_overlapOnRoad = m_overlapInPits = 0;
    m_way = settings.way;
    m_model.SendStartRaceClient();
    if (m_way) m_way->ChoosePlans(m_model.race);
    m_model.StartRace();
    m_model.EnableAI();
    // Its stops come from its plan; the rest is the way's.
    if (m_way) m_model.race.AIEntities.back().active = false;
}

// Orders are given before the update, so that this very step can follow them, and the watching
// comes after it to see where the cars have got to.
void RaceBench::Step(float delta) {
    if (m_way) m_way->GiveOrders(m_model.race);
    m_model.Update(delta);
    Watch(delta);
}

RaceBench::Report RaceBench::Result() const {
    Report report{Title(), m_arrived, HasWonDuel(), m_overlapOnRoad, m_overlapInPits};
    // False sorts before true, so retired cars go to the end. The sort is stable and keeps the
    // order of arrival within both groups.
    std::ranges::stable_sort(report.cars, {}, &CarReport::isRetired);
    return report;
}

std::filesystem::path RaceBench::SaveRacingCars() const {
    const Race& race = m_model.race;
    // Works on copies, so that calculating the top speeds changes nothing in the race itself.
    std::vector<CarVO> cars(race.stats.begin(), race.stats.begin() + race.CarCount);
    for (CarVO& car : cars) car.CalculateTopSpeed();
    const DataFolder folder(System<ScreenshotFolder>().path);
    folder.Write("racingCars.json", ToJson(cars).Write());
    return folder.PathOf("racingCars.json");
}

void RaceBench::Prepare(const Settings& settings) {
    RacingContent& content = System<RacingContent>();
    // Seed 3 on circuit 17 gives 3017, so the same settings draw the same numbers, and other
    // circuits draw others. It has to come before the weather is drawn below.
    m_world.random.Reseed(settings.seed * 1000 + settings.circuitId);
    m_model.Reset(true);
    m_model.CircuitId = settings.circuitId;
    if (settings.teams.empty()) {
        AddTeamsOfLeague(settings);
    } else {
        m_model.Participants = settings.teams;
    }
    // Without a player nobody is spared or stronger.
    m_player.Id = settings.areAlike && !settings.way ? "" : m_model.Participants[0].Id;
    // Needs a second participant unless all teams are alike, so a list of teams in the settings
    // must name the player and his rival.
    m_player.OpponentId = settings.areAlike ? "" : m_model.Participants[1].Id;
    m_player.League = settings.league;
    m_player.Division = settings.division;
    m_player.WinStreak = settings.winStreak;
    m_player.GameMode = GameMode::RACE;

    DebugOptions& options = DebugOptions::Current();
    // Replaces only the switches that the options inherit and leaves the other debug options as
    // they are.
    static_cast<RaceSwitches&>(options) = settings.switches;
    options.FixedLapNb = settings.nbLap > 0;
    options.LapNb = settings.nbLap;
    const CircuitVO& circuit = content.circuits.Get(settings.circuitId);
    RaceWeather& weather = m_model.race.weather;
    // Drawn even if the settings name the weather, because the laps of the changes are taken from
    // this draw.
    weather =
        DrawWeather(content, circuit, {.lapNb = options.FixedLapNb ? settings.nbLap : circuit.LapNb}, m_world.random);
    if (!settings.weather.empty()) {
        weather = ForceWeather(settings.weather, weather.lapChangeNb);
        // Three kinds of weather have two changes between them. The list isn't empty here, so the
        // subtraction can't wrap around.
        weather.lapChangeNb.resize(settings.weather.size() - 1);
    }
}

void RaceBench::AddTeamsOfLeague(const Settings& settings) {
    RacingContent& content = System<RacingContent>();
    content.opponents.Clear();
    std::vector<AiVO> teams = ReadBuiltInData<std::vector<AiVO>>("AIList");
    std::erase_if(teams, [&](const AiVO& team) { return team.League != settings.league; });
    // Whoever is to show a way of playing drives each make in turn.
    if (settings.way) std::ranges::rotate(teams, teams.begin() + settings.seed % std::ssize(teams));
    // Comes after the turning above, so the seed also chooses which car all teams share. The copy
    // keeps the value apart from the first element, which is overwritten too.
    if (settings.areAlike) std::ranges::fill(teams, AiVO(teams.front()));
    for (size_t i = 0; i < teams.size(); ++i) {
        // Numbers the teams anew from 1 in their present order; after the filling above they would
        // otherwise all carry the same number.
        teams[i].ID = static_cast<int>(i) + 1;
        content.opponents.Add(teams[i]);
    }
    m_model.AddDebugOpponents(MAX_CARS);
}

// Drives until each car has finished or the longest time is over, and then fills the places of the
// participants, which the race and the player's team rely on.
void RaceBench::Practise() {
    m_model.StartFreePractice();
    const auto isDriving = [&] {
        return std::ranges::any_of(m_model.race.progress, [](const CarProgress& car) { return !car.finish; });
    };
    while (isDriving() && m_model.race.time < kLongestRace) m_model.Update();
    m_model.FillParticipantPositions();
}

// Equal laps in the practice would always put the same teams in front. So each starts from all places in turn, with its
// two cars as far from the middle of the grid.
void RaceBench::ShareGrid(int turn) {
    // With 7 teams, 14 places and turn 1, the first team gets places 1 and 12 and the last one 0
    // and 13. A team's two places add up to 13 in each turn, and after 7 turns the grids repeat.
    const auto teams = static_cast<int>(m_model.Participants.size());
    for (int team = 0; team < teams; ++team) {
        const int place = (team + turn) % teams;
        m_model.Participants[team].Positions = {place, MAX_CARS - 1 - place};
    }
}

// Takes the places on the grid as the numbers of the cars, so the positions must be filled before.
AIEntity RaceBench::TeamOfThePlayer() const {
    const RacePlayer& team = m_model.Participants[0];
    return {.carIndexes = {team.Positions[0], team.Positions[1]},
            .driveModeLevel = team.AiVO.DriveModeLevel,
            .tireSelectionLevel = team.AiVO.TireSelectionLevel,
            .boostLevel = team.AiVO.BoostLevel};
}

// A draw is won.
bool RaceBench::HasWonDuel() const {
    // Without a player or a rival there is no duel, and the answer is false.
    const TeamInfo* player = m_model.outcome.GetPlayerTeamInfo();
    const TeamInfo* rival = m_model.outcome.GetRivalTeamInfo();
    return player && rival && player->racePoints >= rival->racePoints;
}

void RaceBench::Watch(float delta) {
    const Race& race = m_model.race;
    for (int i = 0; i < race.CarCount; ++i) {
        // Both cars of a pair see the other.
        if (race.driving[i].carTrigger != -1 && !race.cars[i].retired)
            (race.cars[i].pitstop ? m_overlapInPits : m_overlapOnRoad) += delta / 2;
    }
    for (int i = 0; i < race.CarCount; ++i) {
        // Cars in the pits, broken ones and those that have finished may leave the line for good
        // reasons and would spoil the measure.
        if (race.cars[i].pitstop || race.cars[i].broken || race.progress[i].finish) continue;
        const SamplingPoint& point = race.track->Line(1).m_samplingPoints[race.progress[i].currentIndexOnRacingTrack];
        // The cross product leaves out what lies along the road: for direction (0, 1) and a car 3
        // aside and 4 ahead it gives 3. This is in metres as long as the direction has length 1.
        const float aside = std::abs(Cross(point.direction, GroundOf(race.cars[i].position) - point.position));
        m_farthest[i] = std::max(m_farthest[i], aside);
    }
}

// The tests tell sprints from endurance races by the word in this title.
std::string RaceBench::Title() const {
    const Race& race = m_model.race;
    std::string title = race.track->Data().SceneName + (race.rules.isSprint ? ", sprint" : ", endurance race") +
                        " of " + std::to_string(race.LapNb) + " laps:";
    for (const Weather weather : race.weather.weatherSequence) title += " " + std::string(EnumName(weather));
    return title;
}

// Runs at the moment when a car's result comes in, so tyres, boosts and reliability are those of
// that moment.
RaceBench::CarReport RaceBench::ReportOf(const RaceResult& result) const {
    const Race& race = m_model.race;
    const int car = result.CarIndex;
    const float toShown = race.rules.race.TimerMultiplier;
    const CarProgress& progress = race.progress[car];
    // Only finished laps count: with 3 as the current lap, these are entries 0 to 2. A car that is
    // out in its first lap has none, and as the minimum of nothing is undefined, its best lap
    // becomes 0.
    const auto laps = std::span(progress.lapTimes).first(progress.currentLapNb);
    return {.place = result.Position + 1,
            .team = race.teams[car],
            .name = race.stats[car].DisplayName(),
            .driver = race.drivers[car].ShortName,
            .bestLap = laps.empty() ? 0 : std::ranges::min(laps) * toShown,
            .time = result.TotalTime * toShown,
            .tires = race.orders[car].racingTiresUsed,
            .laps = race.orders[car].racingTiresUsedLap,
            .boosts = race.boosts[car].TotalBoostCount / 2,
            .reliability = race.reliability[car].currentAmount,
            .farthest = m_farthest[car],
            .isRetired = race.cars[car].retired};
}

std::string RaceBench::Report::Write() const {
    std::string text = title + "\n";
    for (const CarReport& car : cars) {
        char line[160];
        // Widths are minimums, so a long name shifts the columns, and whatever exceeds 159
        // characters is cut off. The expected races are compared with this text, so any change of
        // format changes them as well.
        std::snprintf(line, sizeof line, "%3s %-22s %-4s %8s %8s  %d boosts, %2.0f %%, %4.1f m ",
                      car.isRetired ? "out" : std::to_string(car.place).c_str(), car.name.c_str(), car.driver.c_str(),
                      Minutes(car.bestLap).c_str(), Minutes(car.time).c_str(), car.boosts, car.reliability * 100,
                      car.farthest);
        text += line;
        for (size_t i = 0; i < car.tires.size(); ++i) {
            text += " " + std::string(EnumName(car.tires[i]).substr(0, 1));
            // The first tyres were on from the start and get no lap. For later ones laps count
            // from 0, so a stored 4 is written as 5.
            if (i > 0) text += std::to_string(car.laps[i] + 1);
        }
        text += "\n";
    }
    return text;
}

} // namespace torvane
