#pragma once
#include "engine/scene/Picture.h"
#include "player/time/TimedEvent.h"

#include <functional>
#include <memory>
#include <optional>
#include <string>

namespace torvane {

// A wait that can be shortened. "FastTrackingResearch" is another layout for the same.
struct FastTracking {
    static constexpr const char* kLayout = "FastTracking";
    // The one that ends next when none is given.
    std::optional<TimedEvent> job;
    std::string title;
    std::string text;
    std::shared_ptr<const Picture> picture;
    // Called once when it ends before the player's eyes, by him or by itself.
    std::function<void()> finished;
};

} // namespace torvane
