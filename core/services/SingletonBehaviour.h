#pragma once
#include "engine/base/Members.h"
#include "engine/scene/World.h"

namespace torvane {

// Base of a component that makes itself the one instance of its class when it is created. A second one ends itself.
template <class T>
class SingletonBehaviour : public Component {
public:
    static T* Instance() { return s_instance->Get(); }

    void OnCreated() final {
        if (*s_instance) {
            Destroy(Object());
            return;
        }
        *s_instance = static_cast<T*>(this);
        if (_dontDestroyOnLoad) KeepAcrossScenes(Object());
        AwakeInit();
    }
    virtual void AwakeInit() {}

    bool _dontDestroyOnLoad = true;
    MEMBERS(_dontDestroyOnLoad)

private:
    static inline const PerWorld<Ref<T>> s_instance;
};

} // namespace torvane
