#pragma once
#include "engine/scene/Component.h"

#include <functional>

namespace torvane {

// A call of a component's operation that a layout has bound: "Curtain.FadeOut" or "Shell.OpenPopup(WelcomePopup)".
// Does nothing once the component is destroyed.
class Action {
public:
    Action() = default;
    Action(Component& target, std::function<void()> call) : m_target(target), m_call(std::move(call)) {}

    void operator()() const {
        if (m_target) m_call();
    }

private:
    Ref<Component> m_target;
    std::function<void()> m_call;
};

} // namespace torvane
