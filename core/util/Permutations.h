#pragma once
#include <bit>
#include <cstdint>
#include <utility>
#include <vector>

namespace torvane::Permutations {

// Brings the items into every order, one after the other, until the function returns true; true when it did. They stay
// in the last order.
template <class T, class Function>
bool ForAllPermutation(std::vector<T>& items, Function&& funcExecuteAndTellIfShouldStop) {
    if (funcExecuteAndTellIfShouldStop(items)) return true;
    // How often each place has been exchanged since the one behind it was.
    std::vector<size_t> counters(items.size());
    for (size_t i = 1; i < items.size();) {
        if (counters[i] == i) {
            counters[i++] = 0;
            continue;
        }
        std::swap(items[i], items[i % 2 == 1 ? counters[i] : 0]);
        if (funcExecuteAndTellIfShouldStop(items)) return true;
        ++counters[i];
        i = 1;
    }
    return false;
}

// The elements whose bit is set, the first one's being the lowest.
template <class T>
std::vector<T> GenerateCombination(const std::vector<T>& inputList, uint32_t bitPattern) {
    std::vector<T> chosen;
    for (size_t i = 0; i < inputList.size() && i < 32; ++i) {
        if (bitPattern >> i & 1) chosen.push_back(inputList[i]);
    }
    return chosen;
}

// All selections of that many elements. The list may have 30 at the most.
template <class T>
std::vector<std::vector<T>> ItemCombinations(const std::vector<T>& inputList, int minimumItems, int maximumItems) {
    std::vector<std::vector<T>> all;
    for (uint32_t pattern = 0; pattern < 1u << inputList.size(); ++pattern) {
        const int count = std::popcount(pattern);
        if (count >= minimumItems && count <= maximumItems) all.push_back(GenerateCombination(inputList, pattern));
    }
    return all;
}

} // namespace torvane::Permutations
