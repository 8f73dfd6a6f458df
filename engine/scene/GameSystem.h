#pragma once
#include "engine/scene/SceneSystem.h"

namespace torvane {

// A component that the game has once and for all. The first one stays, whatever scene it came with: it survives scene
// loads, and the object of a later one goes before it has done anything. Where none has come yet, System<T>() makes it,
// out of the layout T::kLayout when the class names one.
class GameSystem : public SceneSystem {
public:
    template <class T>
    static T& Make() {
        if constexpr (requires { T::kLayout; }) {
            CopyLayout(T::kLayout);
        } else {
            World::Current().scenes.Kept().Create(ClassName(typeid(T))).template Add<T>();
        }
        return *Ref<T>(FindSystem<T>());
    }

private:
    static void CopyLayout(const char* path);
    bool Enter() final;
};

} // namespace torvane
