/*
 * Turns the words of the command line into a choice of bench and its settings. An optional name
 * comes first and is taken off, so the remaining words count from 0 for every bench.
 */
#include "devtools/bench/BenchChoice.h"

#include "core/content/BuiltInData.h"
#include "engine/base/Format.h"
#include "engine/base/ParseNumber.h"

namespace torvane {

BenchChoice::BenchChoice(std::vector<std::string> words) {
    // In the order of the enum Bench, since the index found here is cast to it.
    constexpr std::array kNames{"race", "cars", "physics", "minimap", "pits", "boxes", "ways", "ends", "career"};
    // Without a known name the bench stays Race and no word is lost: "12 3" means circuit 12 in
    // league 3.
    const auto name = words.empty() ? kNames.end() : std::ranges::find(kNames, words[0]);
    if (name != kNames.end()) {
        bench = static_cast<Bench>(name - kNames.begin());
        words.erase(words.begin());
    }
    if (bench == Bench::Physics) {
        if (!words.empty()) physicsFile = "Bench/" + words[0];
        return;
    }
    const auto number = [&](size_t index, int otherwise) {
        if (index >= words.size()) return otherwise;
        const std::optional<int> typed = ParseNumber<int>(words[index]);
        if (!typed) throw std::invalid_argument(Format("\"{0}\" is no number.", words[index]));
        return *typed;
    };
    // Takes in Ways, Ends and Career too, which follow Boxes in the enum.
    if (bench >= Bench::Boxes) {
        fairRaces = std::max(1, number(0, fairRaces));
        firstRace = number(1, 0);
        return;
    }
    hasCircuit = !words.empty();
    // A first word that does not begin with a digit names a file.
    if (hasCircuit && !std::isdigit(words[0][0])) {
        raceFile = "Bench/" + words[0];
        return;
    }
    race.circuitId = number(0, race.circuitId);
    race.league = number(1, race.league);
    race.seed = number(2, race.seed);
}

RaceBench::Settings BenchChoice::ReadRace() const {
    return raceFile.empty() ? race : ReadBuiltInData<RaceBench::Settings>(raceFile);
}

std::string BenchChoice::Scene() const {
    switch (bench) {
        case Bench::Physics: return "Bench/Physics";
        case Bench::Minimap: return "Bench/Minimap";
        case Bench::Pits: return "Bench/Pits";
        default: break;
    }
    return "Bench/Race";
}

} // namespace torvane
