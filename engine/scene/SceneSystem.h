#pragma once
#include "engine/scene/System.h"
#include "engine/scene/World.h"

namespace torvane {

// A component of which a loaded scene or layout holds the only one. System<T>() finds it from its OnCreated on, until
// it ends with its object; without one it throws, and FindSystem<T>() gives none. A newer one takes its place.
class SceneSystem : public Component {
public:
    static SceneSystem* Find(const std::type_info& type);
    template <class T>
    static T& Make() {
        throw MissingReference(typeid(T));
    }

protected:
    bool Enter() override;
};

template <std::derived_from<SceneSystem> T>
T* FindSystem() {
    return static_cast<T*>(SceneSystem::Find(typeid(T)));
}
template <std::derived_from<SceneSystem> T>
T& System() {
    T* found = FindSystem<T>();
    return found ? *found : T::template Make<T>();
}

} // namespace torvane
