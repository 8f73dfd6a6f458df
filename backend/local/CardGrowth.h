#pragma once
#include "backend/local/ServerContent.h"

namespace torvane {

// What cards are worth at their levels.
class CardGrowth {
public:
    explicit CardGrowth(const ServerContent& content);

    int32_t StatAt(const AllItemsContent& card, const ItemStatStruct& stat, int32_t level) const;
    // Of all its stats together.
    int32_t SumAt(const AllItemsContent& card, int32_t level) const;
    // At which that sum comes nearest to the wanted one.
    int32_t LevelFor(const AllItemsContent& card, int32_t sum) const;

private:
    const std::vector<float>& FactorsOf(const AllItemsContent& card) const;

    std::map<std::string, std::vector<float>> m_factors;
};

} // namespace torvane
