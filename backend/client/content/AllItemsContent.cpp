#include "backend/client/content/AllItemsContent.h"

#include "engine/base/EnumNames.h"

#include <algorithm>
#include <stdexcept>

namespace torvane {
namespace {

template <class Enum>
Enum FromName(std::string name) {
    std::ranges::transform(name, name.begin(), [](char c) { return c >= 'a' && c <= 'z' ? char(c - 'a' + 'A') : c; });
    if (const auto value = EnumFromName<Enum>(name)) return *value;
    throw std::invalid_argument("\"" + name + "\" names no kind of card");
}

} // namespace

InventoryItem AllItemsContent::GetInventoryItemType(const std::string& itemType) {
    return FromName<InventoryItem>(itemType);
}

Subcategory AllItemsContent::GetSubcategoryType(const std::string& subItemType) {
    return FromName<Subcategory>(subItemType);
}

} // namespace torvane
