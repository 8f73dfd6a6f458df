/*
 * Picks the text for a rank: places 1 to 20 have a key each, higher ones are written with their
 * number.
 */
#include "ui/common/ranking/PlaceText.h"

#include "core/locale/LocalizationHelpers.h"

namespace torvane {
namespace {

constexpr int32_t kLastWithText = 20;

} // namespace

void ShowFinalPlace(Label& label, int32_t rank) {
    if (rank < 1) return label.SetText("");
    if (rank > kLastWithText) return label.SetKey("WeeklyRivalsResultPopup.FinalRank", rank);
    label.SetKey("DriverPosition." + std::to_string(rank));
}

void ShowPlace(Label& label, int32_t rank) {
    if (rank == 0) return label.SetText("-");
    // A negative rank has no key of its own, so it is written as a number too.
    if (rank < 0 || rank > kLastWithText) return label.SetText(LocalizationHelpers::GetNumberFormated(int64_t{rank}));
    label.SetKey("Ranking.Place." + std::to_string(rank));
}

} // namespace torvane
