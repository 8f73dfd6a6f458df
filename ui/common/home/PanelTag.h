#pragma once

namespace torvane {

// The home's main panels. HQ and facilities leave the scene behind them free; the workshop is a view of the HQ panel.
enum class PanelTag { SHOP, HQ, LEADERBOARDS, FACILITIES };

} // namespace torvane
