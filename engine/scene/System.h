#pragma once
#include "engine/base/ClassName.h"
#include "engine/base/ClassNumber.h"
#include "engine/scene/WorldSystem.h"

#include <cstdint>
#include <memory>
#include <stdexcept>
#include <vector>

namespace torvane {

class Component;

// What lives as long as the running game, one of each class. All code reaches it through System<T>() below.
class Systems {
public:
    Systems() = default;
    Systems(const Systems&) = delete;
    Systems& operator=(const Systems&) = delete;

    static Systems& Current();

    // None before somebody has asked for it or provided it.
    template <class T>
    const std::shared_ptr<void>* Find() const {
        const size_t number = ClassNumber<Systems>::Of<T>();
        const size_t place = number < m_places.size() ? m_places[number] : kNowhere;
        return place == kNowhere ? nullptr : &m_all[place].system;
    }
    // Takes the place of an earlier one, which ends as soon as nobody shares it any more.
    template <class T>
    T& Provide(std::shared_ptr<T> system) {
        T& provided = *system;
        WorldSystem* heard = nullptr;
        if constexpr (std::is_base_of_v<WorldSystem, T>) heard = &provided;
        Put({std::move(system), heard, ClassNumber<Systems>::Of<T>()});
        return provided;
    }

    // Tells all that want to hear the game's frames.
    void Tell(void (WorldSystem::*moment)());
    // Ends the last one first, so that each still has those that it began with.
    void Clear();

private:
    struct Entry {
        std::shared_ptr<void> system;
        WorldSystem* heard = nullptr;
        size_t classNumber = 0;
    };
    static constexpr size_t kNowhere = SIZE_MAX;

    void Put(Entry entry);

    // The oldest first.
    std::vector<Entry> m_all;
    // Where in that list, by the class's number.
    std::vector<size_t> m_places;
};

template <class T>
concept PlainSystem = !std::is_base_of_v<Component, T>;

// None where the game has no T yet.
template <PlainSystem T>
T* FindSystem() {
    const std::shared_ptr<void>* found = Systems::Current().Find<T>();
    return found ? static_cast<T*>(found->get()) : nullptr;
}
// The one T of the running game, found by including its header. A plain class is made at the first call unless the game
// was provided with one; engine/scene/SceneSystem.h tells how a component becomes one.
template <PlainSystem T>
T& System() {
    if (T* found = FindSystem<T>()) return *found;
    if constexpr (std::is_default_constructible_v<T>) {
        return Systems::Current().Provide(std::make_shared<T>());
    } else {
        throw std::logic_error("Nobody has provided a " + ClassName(typeid(T)));
    }
}
// The same for whoever holds it over a wait, while the game may get another one.
template <PlainSystem T>
std::shared_ptr<T> ShareSystem() {
    System<T>();
    return std::static_pointer_cast<T>(*Systems::Current().Find<T>());
}

} // namespace torvane
