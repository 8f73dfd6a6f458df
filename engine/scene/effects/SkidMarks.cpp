/*
 * Keeps tyre marks in a ring: indices go on growing while index % maxMarks picks the slot, so an
 * index that has been overwritten falls below FirstIndex and Find gives nullptr.
 */
#include "engine/scene/effects/SkidMarks.h"

#include "engine/scene/ComponentClass.h"

namespace torvane {

COMPONENT(SkidMarks)

const SkidMarks::Mark* SkidMarks::Find(int index) const {
    if (index < FirstIndex() || index >= m_next) return nullptr;
    return &m_marks[static_cast<size_t>(index % maxMarks)];
}

int SkidMarks::AddMark(Vector3 position, Vector3 normal, float intensity, int last) {
    if (intensity <= 0) return -1;
    constexpr float kLeastStep = 0.25f;
    const Mark* previous = Find(last);
    // Returns the old index, so the distance adds up from the kept mark until it reaches 0.25.
    if (previous && Distance(previous->position, position) < kLeastStep) return last;

    const Mark mark{position, normal, std::min(intensity, 1.0f), previous ? last : -1};
    if (static_cast<int>(m_marks.size()) < maxMarks) {
        m_marks.push_back(mark);
    } else {
        m_marks[static_cast<size_t>(m_next % maxMarks)] = mark;
    }
    return m_next++;
}

} // namespace torvane
