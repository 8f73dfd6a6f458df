#pragma once
#include "cards/items/Item.h"
#include "cards/screens/SimpleStatController.h"

namespace torvane {

// What a driver can do, line by line.
class DriverStats : public Component {
public:
    void Show(const Item& driver);
    // And by how much another one is better or worse.
    void Compare(const Item& driver, const Item& other);
    // And what his next level adds.
    void ShowGains(const Item& driver);

    std::vector<Ref<SimpleStatController>> stats;
    std::vector<Ref<Label>> differences;
    Color betterValueColor;
    Color worseValueColor;
    MEMBERS(stats, differences, betterValueColor, worseValueColor)
};

} // namespace torvane
