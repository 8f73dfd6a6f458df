/*
 * Fills the panel of a car with its name, values and performance index, which is the sum of the
 * values shown. DisplayStats sets all of it at once and ends a running count. To let the index run
 * up, ValueAnimationCarSelection has to be called after it, and OnFrame then counts up to the sum.
 */
#include "garage/screens/CarStatsUpdater.h"

#include "cards/items/CarInventory.h"
#include "core/config/Configuration.h"
#include "engine/base/EnumNames.h"
#include "engine/base/Format.h"
#include "engine/scene/ComponentClass.h"
#include "garage/cars/CarResourcesLoader.h"
#include "garage/screens/ShownCar.h"
#include "player/record/UserService.h"

namespace torvane {

COMPONENT(CarStatsUpdater)

namespace {

constexpr float kCountSeconds = 1.7f;

// In the order in which the catalogue names them.
std::vector<float> ValuesOf(const Item& car, bool isEquipped) {
    std::vector<float> values;
    if (!isEquipped) {
        for (const CharacterStats& stat : car.ItemStats) values.push_back(stat.value);
        return values;
    }
    const PlayerInventory& inventory = System<UserService>().Inventory;
    ItemList parts;
    for (const InventoryItem type : {InventoryItem::AERO, InventoryItem::CHASSIS, InventoryItem::ENGINE}) {
        std::ranges::copy(inventory.GetEquipedItemsByType(type), std::back_inserter(parts));
    }
    const CarInventory::CarStats stats = CarInventory::BuildCarStats(car, parts);
    // This order has to match the car's own ItemStats: DisplayStats takes the name from there and
    // the value from here, by the same index.
    for (const int32_t value : {stats.acceleration, stats.topSpeed, stats.reliability, stats.handling}) {
        values.push_back(static_cast<float>(value));
    }
    return values;
}

} // namespace

void CarStatsUpdater::DisplayStats(std::shared_ptr<Item> car, bool isEquipped, int32_t liveryId) {
    // A count still running belongs to the car shown before.
    m_countTime.reset();
    DisplayName(*car, liveryId);
    const std::vector<float> values = ValuesOf(*car, isEquipped);
    float sum = 0;
    for (size_t i = 0; i < stats.size(); ++i) {
        // Bars beyond the car's values are hidden and add nothing to the sum.
        const bool isThere = i < car->ItemStats.size() && i < values.size();
        stats[i]->Object().SetActive(isThere);
        if (!isThere) continue;
        stats[i]->SetStat(car->ItemStats[i].name, values[i]);
        sum += values[i];
    }
    // Cut off once, after adding: 10.6 and 10.6 give 21, not 20.
    m_pi = static_cast<int32_t>(sum);
    // Has to be known before DisplayIndex, which writes it behind the index.
    m_maxPi = CarInventory::CeilingOf(*car);
    DisplayIndex(m_pi);
    if (carRarityBg) carRarityBg->color = Configuration::GetRarityColor(car->Rarity());
    if (!carRarity) return;
    carRarity->SetKey("Rarity." + std::string(EnumName(car->Rarity())));
    carRarity->Object().SetActive(car->Rarity() != CardRarity::COMMON);
}

void CarStatsUpdater::OnFrame() {
    if (!m_countTime) return;
    *m_countTime += World::Current().clock.FrameTime();
    // Held at 1, so a long frame can't overshoot. With an index of 300, half of the 1.7 seconds
    // shows 150.
    const float share = std::min(1.0f, *m_countTime / kCountSeconds);
    DisplayIndex(static_cast<int32_t>(std::nearbyint(static_cast<float>(m_pi) * share)));
    if (share >= 1) m_countTime.reset();
}

void CarStatsUpdater::DisplayName(const Item& car, int32_t liveryId) {
    const CarName name = NameOf(car, liveryId);
    if (make) make->SetText(name.make);
    carName->SetText(name.model);
    carLogo->picture = CarResourcesLoader::GetLogo(car.Id());
}

void CarStatsUpdater::DisplayIndex(int32_t index) {
    if (!carPI) return;
    std::string text = std::to_string(index);
    if (m_maxPi) text += Format("<color=#FFFFFFA0>/{0}</color>", *m_maxPi);
    carPI->SetText(std::move(text));
    // Judged by the full index and not by the number being counted, so the colour doesn't change
    // while it runs up.
    if (piText) piText->color = m_maxPi && m_pi >= *m_maxPi ? maxPiColor : Color();
}

} // namespace torvane
