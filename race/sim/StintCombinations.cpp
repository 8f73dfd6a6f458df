/*
 * Supplies the stint plans that a race strategy can choose from, and turns their neutral tyre
 * choices into compounds for a given weather. Plans are written as short words, read into numbers,
 * and then repeated with one compound throughout. They are independent of the weather until
 * GetWeatherTyre is applied to their choices.
 */
#include "race/sim/StintCombinations.h"

#include "race/sim/TireType.h"

#include <algorithm>
#include <span>
#include <string_view>

namespace torvane {
namespace {

// A character for each lap; a full stop is a lap without one. Each pattern comes with the choices one way and the
// other.
constexpr std::string_view kSprint[] = {
    "00.0.", "00.1.", "01..0", "01..1", "01...", "0.0.0", "0.0.1", "0.1..", "1..0.", "1..1.", "1...0", "1...1",
    "11.1.", "11.0.", "10..1", "10..0", "10...", "1.1.1", "1.1.0", "1.0..", "0..1.", "0..0.", "0...1", "0...0",
};
constexpr std::string_view kEndurance[] = {
    "00.0.0.0.", "00.0.1..0", "00.0.1...", "00.1..0.0", "00.1...0.", "00.1....0", "01..0.0.0", "01..0.1..", "01..1..0.",
    "01..1...0", "01..1....", "01...0.0.", "01...1..0", "01...0...", "01....0.0", "01....1..", "0.0.0.0.0", "0.0.0.1..",
    "0.0.1..0.", "0.0.1...0", "0.0.1....", "0.1..0.0.", "0.1..1..0", "0.1..1...", "0.1...0.0", "0.1...1..", "0.1....1.",
    "1..0.0.0.", "1..0.1..0", "1..0.1...", "1..1..0.0", "1..1..1..", "1..1...0.", "1..1....0", "1...0.0.0", "1...0.1..",
    "1...1..0.", "1...1...0", "1...1....", "11.1.1.1.", "11.1.0..1", "11.1.0...", "11.0..1.1", "11.0...1.", "11.0....1",
    "10..1.1.1", "10..1.0..", "10..0..1.", "10..0...1", "10..0....", "10...1.1.", "10...0..1", "10...1...", "10....1.1",
    "10....0..", "1.1.1.1.1", "1.1.1.0..", "1.1.0..1.", "1.1.0...1", "1.1.0....", "1.0..1.1.", "1.0..0..1", "1.0..0...",
    "1.0...1.1", "1.0...0..", "1.0....1.", "0..1.1.1.", "0..1.0..1", "0..1.0...", "0..0..1.1", "0..0..0..", "0..0...1.",
    "0..0....1", "0...1.1.1", "0...1.0..", "0...0..1.", "0...0...1", "0...0....",
};

// Keeps the length of the word, so "01..0" becomes {0, 1, -1, -1, 0}: start on 0, fit 1 after lap
// 1 and 0 after lap 4.
StintPlan ReadPlan(std::string_view word) {
    StintPlan plan(word.size());
    std::ranges::transform(word, plan.begin(), [](char slot) { return slot == '.' ? -1 : slot - '0'; });
    return plan;
}

} // namespace

std::vector<StintPlan> GetStintCombinations(bool isSprint) {
    const std::span<const std::string_view> words =
        isSprint ? std::span<const std::string_view>(kSprint) : std::span<const std::string_view>(kEndurance);
    std::vector<StintPlan> plans;
    for (const std::string_view word : words) plans.push_back(ReadPlan(word));
    // The same patterns on one compound.
    for (const int choice : {0, 1}) {
        // The second half of each table is the first with 0 and 1 swapped, so it would give the
        // same one-compound plans again. A new pattern needs its mirror at the same place in the
        // other half.
        for (const std::string_view word : words.first(words.size() / 2)) {
            plans.push_back(ReadPlan(word));
            // The result can hold a plan more than once: "00.1." turns into "00.0.", which the
            // table has already.
            for (int& slot : plans.back()) slot = slot == -1 ? -1 : choice;
        }
    }
    return plans;
}

// In rain the choice has no effect, so plans that differ only in their choices become the same.
int GetWeatherTyre(Weather weather, int choice) {
    switch (weather) {
        case Weather::LittleRain: return static_cast<int>(TireType::Intermediate);
        case Weather::HeavyRain: return static_cast<int>(TireType::Wet);
        default: return static_cast<int>(choice == 0 ? TireType::Soft : TireType::Medium);
    }
}

} // namespace torvane
