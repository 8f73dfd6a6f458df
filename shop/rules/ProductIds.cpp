/*
 * Recognizes packs by the form of their ids, after the discount is cut off and the case levelled,
 * so "l2packdiscount30" counts as "l2pack".
 */
#include "shop/rules/ProductIds.h"

#include "engine/base/LetterCase.h"

namespace torvane {
namespace {

// Behind "com.vxm.torvane.".
std::string NameOf(std::string_view id) {
    const std::string whole = ToLowerCase(ProductIds::WithoutDiscount(id));
    return whole.size() > ProductIds::kPrefix.size() ? whole.substr(ProductIds::kPrefix.size() + 1) : "";
}

} // namespace

// Without "discount" in it, rfind gives npos and the id stays whole.
std::string ProductIds::WithoutDiscount(std::string_view id) { return std::string(id.substr(0, id.rfind("discount"))); }

bool ProductIds::IsLeaguePack(std::string_view id) {
    const std::string name = NameOf(id);
    return name.size() == 6 && name[0] == 'l' && name[1] >= '0' && name[1] <= '4' && name.ends_with("pack");
}

bool ProductIds::IsDivisionPack(std::string_view id) {
    const std::string name = NameOf(id);
    // Looks only at the first and third letters, so the numbers aren't checked.
    return name.size() >= 4 && name[0] == 'l' && name[2] == 'd';
}

} // namespace torvane
