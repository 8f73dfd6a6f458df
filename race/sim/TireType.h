#pragma once

namespace torvane {

// The compounds: the id of a TireVO. Lists by tyre begin with Soft.
enum class TireType { Soft = 1, Medium, Intermediate, Wet };

} // namespace torvane
