#pragma once

namespace torvane {

// How much the pictures may cost. The player's choice, and what scripted shots ask for.
struct ViewSettings {
    static constexpr int kQualityLevels = 3;

    // 0 to kQualityLevels - 1.
    int quality = kQualityLevels - 1;
    // Nothing farther away throws a shadow.
    float shadowDistance = 150;

    bool IsHighestQuality() const { return quality == kQualityLevels - 1; }
};

} // namespace torvane
