#pragma once

namespace torvane {

// A load of one scene or of a race has ended.
struct OnSceneLoaded {};
// A load of several scenes, the headquarters, has ended.
struct OnSceneLoadedEvent {};
// The headquarters are shown.
struct OnHQScenesLoaded {};

} // namespace torvane
