#pragma once

namespace torvane {

// Another part of the content has been read.
struct OnContentRead {};
// Content and player are loaded and the boot screen is set up.
struct OnGameInitializedEvent {};
// The player has confirmed a screen of the tutorial.
struct OnTutoUIConfirmation {};

} // namespace torvane
