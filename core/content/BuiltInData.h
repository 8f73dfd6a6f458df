#pragma once
#include "engine/scene/Resources.h"
#include "engine/scene/World.h"

namespace torvane {

// Data that ships with the game: "Circuits" is content/Data/Circuits.json.
template <class T>
T ReadBuiltInData(const std::string& name) {
    const auto file = System<Resources>().Find<T>("Data/" + name);
    if (!file) throw std::runtime_error("There is no built-in data named " + name);
    return *file;
}

} // namespace torvane
