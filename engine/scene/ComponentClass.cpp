#include "engine/scene/ComponentClass.h"

namespace torvane {
namespace {

// Filled while the program starts and never changed afterwards.
std::map<std::string_view, ComponentClass>& Classes() {
    static std::map<std::string_view, ComponentClass> classes;
    return classes;
}

} // namespace

bool ComponentClass::Announce(const ComponentClass& announced) {
    return Classes().emplace(announced.name, announced).second;
}

const ComponentClass* ComponentClass::Find(std::string_view name) {
    const auto found = Classes().find(name);
    return found == Classes().end() ? nullptr : &found->second;
}

const ComponentClass* ComponentClass::Of(const Component& component) {
    const std::type_index type = typeid(component);
    const auto found = std::ranges::find_if(Classes(), [&](const auto& entry) { return entry.second.type == type; });
    return found == Classes().end() ? nullptr : &found->second;
}

} // namespace torvane
