#include "devtools/bench/PhysicsBench.h"
#include "devtools/bench/RaceBench.h"
#include "engine/base/Format.h"

#include <chrono>
#include <iostream>

// Races on all circuits, or on one:          bench [circuit [league [seed]]]
// A run of single cars, as its file says:    bench physics [name of a file in content/Data/Bench]
int main(int count, char** arguments) {
    using namespace torvane;
    const auto argument = [&](int index, int otherwise) {
        return index < count ? std::stoi(arguments[index]) : otherwise;
    };
    const LogCapture quiet;
    if (count > 1 && std::string(arguments[1]) == "physics") {
        PhysicsBench bench;
        std::cout << bench.Run(std::string("Bench/") + (count > 2 ? arguments[2] : "Physics"));
        return 0;
    }
    RaceBench bench;
    const std::vector<int> circuits = count > 1 ? std::vector{argument(1, 0)} : bench.Circuits();
    const auto begin = std::chrono::steady_clock::now();
    for (const int circuit : circuits) {
        std::cout << bench.Run({.circuitId = circuit, .league = argument(2, 5), .seed = argument(3, 1)}).Write()
                  << "\n";
    }
    const std::chrono::duration<double> duration = std::chrono::steady_clock::now() - begin;
    std::cerr << circuits.size() << " races in " << ToText(duration.count(), "F2") << " s\n";
}
