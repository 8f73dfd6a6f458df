// Runs the benches without a window and prints what they find; BenchChoice.h says what can be asked for.
#include "app/bench/CareerBench.h"
#include "core/content/BuiltInData.h"
#include "devtools/bench/BenchChoice.h"
#include "devtools/bench/EndsBench.h"
#include "devtools/bench/FairnessBench.h"
#include "devtools/bench/PhysicsBench.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "race/model/RaceFixture.h"

#include <chrono>
#include <iostream>

using namespace torvane;

namespace {

// Runs one race on the chosen circuit, or one on each circuit the bench knows. Results go to the
// standard output and the timing to the error stream, so that redirected results hold nothing
// else.
void RaceAll(const BenchChoice& choice) {
    RaceBench bench;
    RaceBench::Settings settings = choice.ReadRace();
    const std::vector<int> circuits = choice.hasCircuit ? std::vector{settings.circuitId} : bench.Circuits();
    const auto begin = std::chrono::steady_clock::now();
    for (const int circuit : circuits) {
        // Only the circuit changes between runs; all other settings stay as they were chosen.
        settings.circuitId = circuit;
        std::cout << bench.Run(settings).Write() << "\n";
    }
    // Measured with the steady clock, which a change of the system's time can't disturb. Writing
    // the results is part of the duration.
    const std::chrono::duration<double> duration = std::chrono::steady_clock::now() - begin;
    std::cerr << circuits.size() << " races in " << ToText(duration.count(), "F2") << " s\n";
}

void SaveCars(const BenchChoice& choice) {
    RaceBench bench;
    // The cars to be saved belong to the race set up here, so this has to come before
    // SaveRacingCars.
    bench.Start(choice.ReadRace());
    std::cout << bench.SaveRacingCars().string() << "\n";
}

void Compare(const BenchChoice& choice, FairnessBench::Question question) {
    FairnessBench(choice.fairRaces).Answer(question, std::cout);
}

} // namespace

int main(int count, char** arguments) {
    // Declared outside the try block and before all else, so it outlives the game and whichever
    // bench runs.
    const LogCapture quiet;
    try {
        // The first argument is the program's own name and is skipped. The choice is read before
        // the game is built, so an exception from reading it costs no set-up.
        const BenchChoice choice({arguments + 1, arguments + count});
        // Not named again, but it lives until the try block is left, which is after the chosen
        // bench has finished.
        const RaceFixture game;
        switch (choice.bench) {
            case BenchChoice::Bench::Race: RaceAll(choice); return 0;
            case BenchChoice::Bench::Cars: SaveCars(choice); return 0;
            case BenchChoice::Bench::Physics:
                std::cout << PhysicsBench().Run(ReadBuiltInData<PhysicsBench::Settings>(choice.physicsFile));
                return 0;
            case BenchChoice::Bench::Boxes: Compare(choice, FairnessBench::Question::Boxes); return 0;
            case BenchChoice::Bench::Ways: Compare(choice, FairnessBench::Question::Ways); return 0;
            case BenchChoice::Bench::Ends: EndsBench().Answer(choice.fairRaces, choice.firstRace, std::cout); return 0;
            case BenchChoice::Bench::Career: CareerBench().Answer(std::cin, std::cout); return 0;
            // Exit codes: 0 for a bench that ran, 2 for a choice that names none of those above, 1
            // for an exception.
            default: std::cerr << "This bench needs --show\n"; return 2;
        }
    } catch (const std::exception& error) {
        std::cerr << error.what() << "\n";
        return 1;
    }
}
