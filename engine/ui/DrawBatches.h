#pragma once
#include "engine/ui/DrawList.h"

#include <span>

namespace torvane {

// Puts triangles together into as few commands as possible: they join an earlier one of their kind where they cover
// nothing that was drawn since.
class DrawBatches {
public:
    void Clear() { m_count = 0; }
    // `bounds` in pixels. The command's own indices don't count.
    void Add(const DrawCommand& kind, const Rect& bounds, std::span<const uint32_t> indices);
    void WriteTo(DrawList& list) const;

private:
    struct Batch {
        DrawCommand command;
        Rect bounds;
        std::vector<uint32_t> indices;
    };
    Batch& Find(const DrawCommand& kind, const Rect& bounds);

    // The first m_count are in use; the others keep their memory for the next picture.
    std::vector<Batch> m_batches;
    size_t m_count = 0;
};

} // namespace torvane
