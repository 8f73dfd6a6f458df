#include "ui/common/ranking/PlaceText.h"

#include "core/locale/LocalizationHelpers.h"

namespace torvane {

void ShowPlace(Label& label, int32_t rank) {
    constexpr int32_t kLastWithText = 20;
    if (rank == 0) return label.SetText("-");
    if (rank < 0 || rank > kLastWithText) return label.SetText(LocalizationHelpers::GetNumberFormated(int64_t{rank}));
    label.SetKey("Ranking.Place." + std::to_string(rank));
}

} // namespace torvane
