#pragma once
#include "engine/scene/System.h"

#include <array>

namespace torvane {

// How much the pictures may cost. The player's choice, and what scripted shots ask for.
struct ViewSettings {
    static constexpr std::array<const char*, 3> kQualityNames{"Low", "Medium", "High"};
    static constexpr int kQualityLevels = kQualityNames.size();

    // 0 to kQualityLevels - 1.
    int quality = kQualityLevels - 1;
    // Nothing farther away throws a shadow.
    float shadowDistance = 150;

    const char* QualityName() const { return kQualityNames[static_cast<size_t>(quality)]; }
    bool IsHighestQuality() const { return quality == kQualityLevels - 1; }
};

} // namespace torvane
