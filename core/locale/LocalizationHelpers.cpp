/*
 * Turns numbers, leagues, categories and rarities into text for the screen. What depends on the
 * language asks the Texts system anew at each call, so a change of language shows from the next
 * call on; category and rarity names are fixed in code.
 */
#include "core/locale/LocalizationHelpers.h"

#include "core/kinds/CarCategories.h"
#include "core/kinds/CardRarity.h"
#include "core/locale/LeagueName.h"
#include "engine/base/Capitals.h"
#include "engine/base/EnumNames.h"
#include "engine/base/Texts.h"
#include "engine/scene/World.h"

namespace torvane::LocalizationHelpers {
namespace {

const Texts& AllTexts() { return System<Texts>(); }

} // namespace

std::string GetNumberFormated(int64_t value) { return ToText(value, "N0", AllTexts().GetCulture()); }

std::string GetNumberFormated(float value, std::string_view format) {
    return ToText(value, format, AllTexts().GetCulture());
}

std::string GetDivisionFullName(LeagueType league, int division) {
    return AllTexts().Get("League.DivisionFullName", LeagueName(league), division);
}

std::string GetGRCategoryText(int category) {
    constexpr std::array<const char*, kCarCategories> kNames{"GT4", "GT3", "GT2", "GTE", "HYP"};
    // A negative category wraps to a huge size_t, so the single comparison below turns away both
    // -1 and 5.
    const auto index = static_cast<size_t>(category);
    return index < kNames.size() ? kNames[index] : "";
}

std::string GetRarity(int rarity) {
    constexpr int kBlueprint = 100;
    if (rarity == kBlueprint) return std::string(EnumName(CardRarity::BLUEPRINT));
    // Checked as a number before the cast: 4 is past LEGENDARY and so becomes COMMON.
    const bool isKnown = rarity >= 0 && rarity <= static_cast<int>(CardRarity::LEGENDARY);
    return std::string(EnumName(isKnown ? static_cast<CardRarity>(rarity) : CardRarity::COMMON));
}

std::string InCapitals(std::string_view text) { return ToCapitals(AllTexts().Language(), text); }

std::string Localize(std::string_view key) { return AllTexts().Get(key); }

} // namespace torvane::LocalizationHelpers
