#pragma once
#include <sstream>
#include <string>
#include <vector>

namespace torvane {

// Names of popups as the settings keep them, with commas between.
inline std::vector<std::string> ReadNames(const std::string& stored) {
    std::vector<std::string> names;
    std::istringstream text(stored);
    for (std::string name; std::getline(text, name, ',');) names.push_back(name);
    return names;
}

template <class Names>
std::string WriteNames(const Names& names) {
    std::string stored;
    for (const std::string& name : names) stored += (stored.empty() ? "" : ",") + name;
    return stored;
}

} // namespace torvane
