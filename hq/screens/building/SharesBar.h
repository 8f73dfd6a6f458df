#pragma once
#include "engine/ui/Label.h"

namespace torvane {

// How a whole divides among common, rare and epic: parts side by side, each with its number.
class SharesBar : public Component {
public:
    using Shares = std::array<int32_t, 3>;

    // The numbers stand in the format, "{0}%". One that is 0 isn't shown.
    void Show(const Shares& shares, std::string_view format);

    std::vector<Ref<Rectangle>> parts;
    std::vector<Ref<Label>> texts;
    MEMBERS(parts, texts)
};

} // namespace torvane
