/*
 * Measures fairness by running many numbered races and averaging over them, for sprints and
 * endurance races apart. One question compares the teams' boxes, the other compares ways of
 * playing. A number stands for the same circuit, league and seed each time, so all ways are
 * measured on the same races.
 */
#include "devtools/bench/FairnessBench.h"

#include "engine/base/Format.h"

#include <ostream>

namespace torvane {
namespace {

constexpr int kLeagues = 5;
constexpr int kTeams = 7;

// The fields are given by position. An empty optional stands in the place of the number of stops
// where a way only says something about boosts.
std::vector<WayOfPlaying> Ways() {
    using enum WayOfPlaying::Boosts;
    std::vector<WayOfPlaying> all{
        {"normal pace"},
        {"always attacking", DriverState::TWO},
        {"attacking, careful", DriverState::TWO, true},
        {"a little faster", DriverState::ONE},
        {"always saving", DriverState::MINUSTWO},
        {"no boosts", DriverState::NEUTRAL, false, std::nullopt, Never},
        {"boosts at every chance", DriverState::NEUTRAL, false, std::nullopt, Always},
        {"no stop", DriverState::NEUTRAL, false, 0},
        {"one stop", DriverState::NEUTRAL, false, 1},
        {"two stops", DriverState::NEUTRAL, false, 2},
        {"three stops", DriverState::NEUTRAL, false, 3},
        {"four stops", DriverState::NEUTRAL, false, 4},
        WayOfPlaying::Good(),
    };
    const auto& people = WayOfPlaying::OfPeople();
    all.insert(all.end(), people.begin(), people.end());
    return all;
}

std::string Number(float value) { return ToText(value, "F2"); }

} // namespace

void FairnessBench::Answer(Question question, std::ostream& output) {
    for (const bool isSprint : {true, false}) {
        output << (isSprint ? "Sprints\n" : "Endurance races\n");
        question == Question::Boxes ? CompareBoxes(output, isSprint) : CompareWays(output, isSprint);
    }
}

// Takes the first half of the circuits as sprints and the second as endurance races, so it depends
// on their order. The circuit changes with each number, the league after each half. With 10
// circuits, number 7 is the sprint at index 2 or the endurance race at index 7, in league 5 - 1 =
// 4.
RaceBench::Settings FairnessBench::RaceNumber(int number, bool isSprint) const {
    const std::vector<int> circuits = m_bench.Circuits();
    const size_t half = circuits.size() / 2;
    return {.circuitId = circuits[number % half + (isSprint ? 0 : half)],
            .league = kLeagues - number / static_cast<int>(half) % kLeagues,
            .seed = number,
            .areAlike = true};
}

void FairnessBench::CompareBoxes(std::ostream& output, bool isSprint) {
    std::array<float, kTeams> places{};
    float onRoad = 0;
    float inPits = 0;
    for (int number = 0; number < m_races; ++number) {
        RaceBench::Settings settings = RaceNumber(number, isSprint);
        for (const RaceBench::CarReport& car : m_bench.Run(settings).cars) {
            // Each team has two cars, so places 3 and 6 add 4.5.
            places[car.team] += static_cast<float>(car.place) / 2;
        }
        // The same race once more with cars that differ: places are compared among equals,
        // overlaps are not.
        settings.areAlike = false;
        const RaceBench::Report report = m_bench.Run(settings);
        onRoad += report.overlapOnRoad;
        inPits += report.overlapInPits;
    }
    const auto races = static_cast<float>(m_races);
    output << "  mean place by box:";
    for (const float sum : places) output << " " << Number(sum / races);
    output << "\n  seconds of overlap: " << Number(onRoad / races) << " on the road, " << Number(inPits / races)
           << " in the pits\n";
}

void FairnessBench::CompareWays(std::ostream& output, bool isSprint) {
    for (const WayOfPlaying& way : Ways()) {
        const Outcome outcome = Play(isSprint, [&](RaceBench::Settings& race, int) { race.way = way; });
        char line[160];
        std::snprintf(line, sizeof line, "  %-34s place %5.2f, wins %4.1f %%, lost %4.1f %%, gap %5.1f s\n",
                      way.name.c_str(), outcome.meanPlace, outcome.wins * 100, outcome.lost * 100, outcome.gap);
        // Flushed, because the next way takes m_races more races before its line appears.
        output << line << std::flush;
    }
}

FairnessBench::Outcome FairnessBench::Play(bool isSprint,
                                           const std::function<void(RaceBench::Settings&, int)>& change) {
    Outcome sum;
    // Each race adds its share at once, so the sums are means already and need no division at the
    // end.
    const float share = 1 / static_cast<float>(m_races);
    for (int number = 0; number < m_races; ++number) {
        RaceBench::Settings settings = RaceNumber(number, isSprint);
        change(settings, number);
        for (const RaceBench::CarReport& car : m_bench.Run(settings).cars) {
            if (car.team != 0) continue;
            // Halved for the two cars, as are losses and gaps. Wins are not, since only one car
            // can be first.
            sum.meanPlace += static_cast<float>(car.place) * share / 2;
            sum.lost += car.isRetired ? share / 2 : 0;
            sum.wins += car.place == 1 ? share : 0;
            // The winner and retired cars add 0: in a single race, a winner and a team mate 8
            // seconds behind give a gap of 4.
            sum.gap += car.place == 1 || car.isRetired ? 0 : car.time * share / 2;
        }
    }
    return sum;
}

} // namespace torvane
