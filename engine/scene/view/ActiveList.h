#pragma once
#include "engine/base/Members.h"
#include "engine/scene/World.h"

#include <vector>

namespace torvane {

// The active components of one class, for whoever visits all of them every frame.
template <class T>
struct ActiveList {
    std::vector<T*> components;

    static const std::vector<T*>& Current() { return System<ActiveList>().components; }
};

// A component that stands in the list of its class while it's active.
template <class T>
class Listed : public Component {
public:
    void OnEnabled() override { List().push_back(static_cast<T*>(this)); }
    void OnDisabled() override { std::erase(List(), static_cast<T*>(this)); }

private:
    static std::vector<T*>& List() { return System<ActiveList<T>>().components; }
};

} // namespace torvane
