#pragma once
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

#include <array>

namespace torvane {

// One value of both teams, or of all four drivers. The best ones are lit.
class StatsLine : public Component {
public:
    // For the player's team and the rival's.
    void GenerateLine(int player, int rival);
    // For the player's first and second driver, then the rival's.
    void GenerateLine(const std::array<int, 4>& values);
    // With their signs. Where one is below 0, the lower one is better.
    void InitPercent(float player, float rival);

    // The player's two, then the rival's two.
    std::vector<Ref<Label>> values;
    std::vector<Ref<Image>> marks;
    Color playerColor;
    Color rivalColor;
    MEMBERS(values, marks, playerColor, rivalColor)

private:
    void Set(size_t place, std::string text, bool isBest);
};

} // namespace torvane
