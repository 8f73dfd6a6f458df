#pragma once

namespace torvane {

// Where the game was installed from.
enum class StoreKind { Editor = 0, GooglePlay = 1, AppStore = 2, Vivaze = 3, Samsung = 4, OneStore = 5, QooApp = 6 };

} // namespace torvane
