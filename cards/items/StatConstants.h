#pragma once
#include "engine/base/FindIn.h"
#include "engine/base/LetterCase.h"
#include "engine/base/Members.h"
#include "engine/scene/System.h"

#include <cstdint>
#include <string>
#include <vector>

namespace torvane {

// How each stat is shown: with its unit, and on bars that the scale fills.
struct StatConstants {
    struct Constant {
        std::string StatName;
        std::string unit;
        // For a single card, and for all that a department adds up to.
        int32_t cardScale = 0;
        int32_t buildingScale = 0;
        MEMBERS(StatName, unit, cardScale, buildingScale)
    };

    // Without regard to case; none for a stat that isn't shown.
    const Constant* Find(std::string_view statName) const {
        return FindWhere(constants,
                         [&](const Constant& constant) { return EqualsIgnoringCase(constant.StatName, statName); });
    }

    std::vector<Constant> constants;
};

} // namespace torvane
