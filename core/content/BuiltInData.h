#pragma once
#include "engine/base/Json.h"
#include "engine/scene/Resources.h"
#include "engine/scene/World.h"

namespace torvane {

namespace builtin {

template <class T>
struct JsonFile {
    static constexpr std::array kEndings{".json"};
    static std::shared_ptr<const JsonFile> Read(const std::string&, const std::string& bytes) {
        return std::make_shared<const JsonFile>(JsonFile{ParseJson<T>(bytes)});
    }

    T value;
};

} // namespace builtin

// Data that ships with the game: "Circuits" is content/Data/Circuits.json.
template <class T>
T ReadBuiltInData(const std::string& name) {
    const auto file = System<Resources>().Find<builtin::JsonFile<T>>("Data/" + name);
    if (!file) throw std::runtime_error("There is no built-in data named " + name);
    return file->value;
}

} // namespace torvane
