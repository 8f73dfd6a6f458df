#include "hq/screens/building/SharesBar.h"

#include "core/locale/LocalizationHelpers.h"
#include "engine/base/Format.h"
#include "engine/scene/ComponentClass.h"

#include <numeric>

namespace torvane {

COMPONENT(SharesBar, "Rectangle")

void SharesBar::Show(const Shares& shares, std::string_view format) {
    constexpr float kLeastText = 64;
    const float width = Object().Get<Rectangle>()->size.x;
    const auto whole = static_cast<float>(std::max(1, std::accumulate(shares.begin(), shares.end(), 0)));
    float from = 0;
    for (size_t i = 0; i < shares.size(); ++i) {
        const float to = from + static_cast<float>(shares[i]) / whole;
        parts[i]->Object().SetActive(shares[i] > 0);
        parts[i]->anchors.min.x = std::exchange(from, to);
        parts[i]->anchors.max.x = to;
        // None runs into the next.
        texts[i]->Object().Get<Rectangle>()->size.x = std::max(kLeastText, (to - parts[i]->anchors.min.x) * width - 8);
        texts[i]->SetText(Format(std::string(format), LocalizationHelpers::GetNumberFormated(int64_t{shares[i]})));
    }
}

} // namespace torvane
