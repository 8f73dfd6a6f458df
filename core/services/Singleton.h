#pragma once
#include "engine/base/ClassName.h"
#include "engine/base/Log.h"
#include "engine/scene/World.h"

namespace torvane {

// Base of the scene managers: one component of the class, found among the loaded scenes or made on first use. It ends
// with its scene unless it keeps itself, and the next call finds or makes another.
template <class T>
class Singleton : public Component {
public:
    static T& Instance() {
        Ref<T>& instance = *_instance;
        if (!instance) instance = FindOrCreate();
        return *instance;
    }

private:
    static T& FindOrCreate() {
        const std::string name = ClassName(typeid(T));
        const std::vector<T*> all = World::Current().FindAll<T>(SceneObject::Including::Inactive);
        if (all.empty()) {
            Log::Information("[Singleton] An instance of " + name + " is needed in the scene, so it was created.");
            return World::Current().scenes.Active().Create("(singleton) " + name).template Add<T>();
        }
        if (all.size() > 1) {
            Log::Warning("[Singleton<" + name +
                         ">] Something went really wrong  - there should never be more than 1 singleton! Reopening the "
                         "scene might fix it.");
            for (size_t i = 1; i < all.size(); ++i) DestroyNow(all[i]->Object());
        } else {
            Log::Information("[Singleton] Using instance already created: " + all.front()->Object().Name());
        }
        return *all.front();
    }

    static inline const PerWorld<Ref<T>> _instance;
};

} // namespace torvane
