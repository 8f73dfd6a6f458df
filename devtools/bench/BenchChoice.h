#pragma once
#include "devtools/bench/RaceBench.h"
#include "engine/scene/System.h"

namespace torvane {

// What the command line asks of the benches:
//     [race] [circuit [league [seed]]]     races, on all circuits or on one
//     race file                            one race, as a file in content/Data/Bench says
//     cars [circuit [league [seed]]]       the cars of such a race into a data file
//     physics [file]                       single cars, as a file in content/Data/Bench says
//     boxes | ways [races]                 whether races are fair: FairnessBench, with so many races for each answer
//     ends [races [first]]                 whether each race ends with a result: EndsBench, from that number on
//     career                               the races that art/content/driven.py asks for: CareerBench
//     minimap [circuit]                    the circuit's line; only on screen
//     pits [circuit]                       the pits from above; only on screen
struct BenchChoice {
    enum class Bench { Race, Cars, Physics, Minimap, Pits, Boxes, Ways, Ends, Career };

    BenchChoice() = default;
    explicit BenchChoice(std::vector<std::string> words);

    Bench bench = Bench::Race;
    std::string physicsFile = "Bench/Physics";
    RaceBench::Settings race;
    // Empty where the words say all.
    std::string raceFile;
    int fairRaces = 800;
    int firstRace = 0;
    // Rather than all of them.
    bool hasCircuit = false;

    RaceBench::Settings ReadRace() const;
    // The one that shows it.
    std::string Scene() const;
};

} // namespace torvane
