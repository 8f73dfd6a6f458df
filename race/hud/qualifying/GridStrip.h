#pragma once
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "race/hud/standings/RaceRankingEntry.h"
#include "ui/common/lists/BaseList.h"

namespace torvane {

// A car's place on the grid.
class GridStripElement : public BaseListElement<RaceRankingEntry> {
public:
    void UpdateElement() override;

    Ref<Image> background;
    Ref<Label> place;
    Ref<Label> driver;
    Color playerColor;
    Color rivalColor;
    Color markedTextColor;
    MEMBERS(background, place, driver, playerColor, rivalColor, markedTextColor)
};

// The grid in one line, from pole position on.
class GridStrip : public BaseList<RaceRankingEntry> {
public:
    void Show();
};

} // namespace torvane
