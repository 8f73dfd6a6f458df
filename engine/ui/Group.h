#pragma once
#include "engine/scene/Component.h"
#include "engine/ui/Anchors.h"

#include <vector>

namespace torvane {

class Rectangle;

// Gives the rectangles directly below its object their places.
class Arranger : public Component {
public:
    // 0 where it has no wish of its own.
    virtual Vector2 PreferredSize(float availableWidth) = 0;
    virtual void Arrange(Rectangle& own) = 0;
};

// Arranges them in lines; their own positions don't count then.
class Group : public Arranger {
public:
    Edges padding;
    float spacing = 0;
    // Where the rows stand in a larger area.
    Anchors align{{0, 1}, {0, 1}};

protected:
    // Those that are active and not left out.
    const std::vector<Rectangle*>& Members() const;

private:
    mutable std::vector<Rectangle*> m_members;
};

// Side by side, or one below the other.
class Row : public Group {
public:
    Vector2 PreferredSize(float availableWidth) override;
    void Arrange(Rectangle& own) override;

    bool isVertical = false;
    // Makes all members as wide (or high) as the group.
    bool stretches = true;
    bool isReversed = false;
    MEMBERS(padding, spacing, align, isVertical, stretches, isReversed)

private:
    // Works out the members' sizes within an area, in which a side of 0 has no end. Gives the length that they would
    // like to have together.
    float Measure(Vector2 inner);

    std::vector<Vector2> m_sizes;
};

class Column : public Row {
public:
    Column() { isVertical = true; }
    DERIVED_MEMBERS(Row)
};

// Rows of cells that are all alike. Each row stands where `align` says, also one that isn't full.
class Grid : public Group {
public:
    Vector2 PreferredSize(float availableWidth) override;
    void Arrange(Rectangle& own) override;

    Vector2 cell{100, 100};
    // 0 for as many as fit.
    int columns = 0;
    // Lets members grow until their rows fill the width. So few that the list around them has room for larger ones
    // stand in fewer columns, down to this number, and are as large as all of them can be seen. 0 for members that stay
    // as they are.
    int fewestColumns = 0;
    MEMBERS(padding, spacing, align, cell, columns, fewestColumns)

private:
    struct Form {
        int columns = 1;
        // Of the members, with the space between them.
        float scale = 1;
    };
    Form FormIn(float width) const;
    int ColumnsIn(float width) const;
    // That of the last member, counted along the rows; -1 without members.
    int LastCellIn(int across) const;
    int RowsIn(int across) const { return (LastCellIn(across) + across) / across; }
    // Of so many cells in a line, with the space between them.
    float Length(int cells, float size) const;
};

} // namespace torvane
