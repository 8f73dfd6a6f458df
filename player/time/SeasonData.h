#pragma once
#include "backend/client/content/SeasonsContent.h"
#include "engine/base/Color.h"
#include "engine/base/DateTime.h"

namespace torvane {

// One season. It begins where the one before it ended.
struct SeasonData {
    SeasonData() = default;
    // Its number and dates are its own, also where the content has only the same month of another year.
    SeasonData(int32_t season, const std::vector<SeasonsContent>& contents);

    // "March", or with a name of its own "2027 Monsoon Cup".
    std::string LocalizedName() const;

    int32_t Id = 0;
    DateTime StartDate;
    DateTime EndDate;
    torvane::Color Color{1, 0, 0, 1};
    torvane::Color ColorText{1, 0, 0, 1};
    std::string DisplayID;
};

} // namespace torvane
