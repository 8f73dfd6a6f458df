#pragma once

namespace torvane {

// Why a car stopped.
enum class RetirementType { NOGAS, BROKEN };

} // namespace torvane
