/*
 * Divides a bar by moving the side anchors of its parts, after widening those too small for their
 * number.
 */
#include "hq/screens/building/SharesBar.h"

#include "core/locale/LocalizationHelpers.h"
#include "engine/base/Format.h"
#include "engine/scene/ComponentClass.h"

#include <numeric>

namespace torvane {

COMPONENT(SharesBar, "Rectangle")

void SharesBar::Show(const Shares& shares, std::string_view format) {
    // A small part is wide enough for its number, so that none runs into the next.
    constexpr float kLeastPart = 110;
    constexpr float kGap = 8;
    const float width = Object().Get<Rectangle>()->size.x;
    const auto whole = static_cast<float>(std::max(1, std::accumulate(shares.begin(), shares.end(), 0)));
    std::array<float, 3> widths{};
    for (size_t i = 0; i < shares.size(); ++i) {
        // Shares of 1, 0 and 99 on a width of 1000 give 110, 0 and 990. That makes 1100, so the
        // division by the sum brings them back to 0.1, 0 and 0.9 of the bar.
        if (shares[i] > 0) widths[i] = std::max(kLeastPart, static_cast<float>(shares[i]) / whole * width);
    }
    const float sum = std::max(1.0f, std::accumulate(widths.begin(), widths.end(), 0.0f));
    float from = 0;
    for (size_t i = 0; i < shares.size(); ++i) {
        const float share = widths[i] / sum;
        parts[i]->Object().SetActive(shares[i] > 0);
        // Each part begins where the last one ended; a share of 0 adds no width and leaves no
        // hole.
        parts[i]->anchors.min.x = from;
        parts[i]->anchors.max.x = from += share;
        texts[i]->Object().Get<Rectangle>()->size.x = share * width - kGap;
        texts[i]->SetText(Format(std::string(format), LocalizationHelpers::GetNumberFormated(int64_t{shares[i]})));
    }
}

} // namespace torvane
