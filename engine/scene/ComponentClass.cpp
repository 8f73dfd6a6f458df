#include "engine/scene/ComponentClass.h"

#include <iostream>

namespace torvane {
namespace {

// Filled while the program starts and never changed afterwards.
struct Classes {
    std::unordered_map<std::string_view, ComponentClass> byName;
    // By where the type's name stands, which is the same for all who ask: layouts look up thousands.
    std::unordered_map<const char*, const ComponentClass*> byType;
};
Classes& All() {
    static Classes classes;
    return classes;
}

} // namespace

bool ComponentClass::Announce(const ComponentClass& announced) {
    const auto [entry, isNew] = All().byName.emplace(announced.name, announced);
    if (!isNew) {
        // This happens before main, where nobody could catch it and no log is open.
        std::cerr << "There are two components named " << announced.name << "; layouts couldn't tell them apart."
                  << std::endl;
        std::abort();
    }
    return All().byType.emplace(announced.type.name(), &entry->second).second;
}

const ComponentClass* ComponentClass::Find(std::string_view name) {
    const auto found = All().byName.find(name);
    return found == All().byName.end() ? nullptr : &found->second;
}

const ComponentClass* ComponentClass::Of(const Component& component) {
    const auto found = All().byType.find(typeid(component).name());
    return found == All().byType.end() ? nullptr : found->second;
}

} // namespace torvane
