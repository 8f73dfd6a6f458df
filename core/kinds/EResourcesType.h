#pragma once

namespace torvane {

// What can fly to the top bar or fill one of its gauges. Cups are league points.
enum class EResourcesType { Soft, Hard, XP, Cups, TradeToken };

} // namespace torvane
