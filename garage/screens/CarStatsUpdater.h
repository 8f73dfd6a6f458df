#pragma once
#include "cards/items/Item.h"
#include "cards/screens/SimpleStatController.h"

#include <optional>

namespace torvane {

// A car's name, make, values and performance index. Car shop, garage, reserve and the show of a new car have one each.
class CarStatsUpdater : public Component {
public:
    // `isEquipped`: with the parts that the team has fitted.
    void DisplayStats(std::shared_ptr<Item> car, bool isEquipped, int32_t liveryId = 0);
    // Lets the index run up.
    void ValueAnimationCarSelection() { m_countTime = 0; }

    void OnFrame() override;

    Ref<Label> make;
    Ref<Label> carName;
    Ref<Image> carLogo;
    // None where the index isn't told.
    Ref<Label> carPI;
    // Its caption, which says by its colour that the index can't get any higher.
    Ref<Label> piText;
    Color maxPiColor;
    // Takes the colour of the car's rarity.
    Ref<Graphic> carRarityBg;
    // Names it, unless the car is a common one.
    Ref<Label> carRarity;
    std::vector<Ref<SimpleStatController>> stats;
    MEMBERS(make, carName, carLogo, carPI, piText, maxPiColor, carRarityBg, carRarity, stats)
    OPERATIONS(ValueAnimationCarSelection)

private:
    void DisplayName(const Item& car, int32_t liveryId);
    void DisplayIndex(int32_t index);

    // The sum of the values.
    int32_t m_pi = 0;
    std::optional<int32_t> m_maxPi;
    // While the index runs up.
    std::optional<float> m_countTime;
};

} // namespace torvane
