/*
 * Turns the kind and subcategory texts of a card into enumeration values. Both methods go through
 * one template that looks the text up by name and throws when nothing matches.
 */
#include "backend/client/content/AllItemsContent.h"

#include "engine/base/EnumNames.h"
#include "engine/base/LetterCase.h"

#include <stdexcept>

namespace torvane {
namespace {

template <class Enum>
Enum FromName(const std::string& name) {
    // Upper-casing comes first, so "driver" and "Driver" are both looked up as "DRIVER".
    if (const auto value = EnumFromName<Enum>(ToUpperCase(name))) return *value;
    // Quotes the text as it was given, not in capitals.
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
