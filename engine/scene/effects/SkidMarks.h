#pragma once
#include "engine/base/Color.h"
#include "engine/scene/view/ActiveList.h"

namespace torvane {

// The rubber that tyres leave on the road: strips of marks, of which the oldest make room for new ones.
class SkidMarks : public Listed<SkidMarks> {
public:
    int maxMarks = 2048;
    float width = 0.3f;
    Color color{0.02f, 0.02f, 0.02f, 0.8f};
    MEMBERS(maxMarks, width, color)

    struct Mark {
        Vector3 position;
        Vector3 normal;
        float intensity;
        // The mark that the strip comes from; -1 where it begins.
        int previous;
    };

    // Adds a mark and returns its index, which the next one of the strip gives as `last`; -1 begins a strip. Marks that
    // would be too faint or too close to the last one add nothing.
    int AddMark(Vector3 position, Vector3 normal, float intensity, int last);

    // The mark of that index; none once it has made room.
    const Mark* Find(int index) const;
    int FirstIndex() const { return std::max(0, m_next - static_cast<int>(m_marks.size())); }
    int EndIndex() const { return m_next; }

private:
    std::vector<Mark> m_marks;
    int m_next = 0;
};

} // namespace torvane
