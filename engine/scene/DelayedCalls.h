#pragma once
#include "engine/scene/Component.h"

#include <optional>
#include <vector>

namespace torvane {

// Calls that components have asked for after some game time.
class DelayedCalls {
public:
    void Add(Component& owner, std::string_view name, double seconds, std::optional<double> interval,
             std::function<void()> call);
    bool IsPending(const Component& owner, std::string_view name) const;
    void Cancel(const Component& owner, std::string_view name);
    void CancelAll(const Component& owner);

private:
    friend class World;
    struct Call {
        Ref<Component> owner;
        std::string name;
        double time;
        std::optional<double> interval;
        std::function<void()> function;
        bool isCancelled = false;
    };

    void Run(double now);

    std::vector<std::shared_ptr<Call>> m_calls;
};

} // namespace torvane
