/*
 * Collects triangles into batches by their kind and writes each batch out as one command. Add
 * drops what its clip hides, Find picks an earlier batch or opens a new one, and WriteTo appends
 * them in the order in which they were opened.
 */
#include "engine/ui/DrawBatches.h"

namespace torvane {
namespace {

bool IsSameKind(const DrawCommand& a, const DrawCommand& b) {
    return a.picture == b.picture && a.isSilhouette == b.isSilhouette && a.mask == b.mask && a.clip == b.clip &&
           a.clipShape == b.clipShape;
}

// Rectangles that merely touch don't overlap.
bool Overlap(const Rect& a, const Rect& b) {
    return a.x < b.High().x && b.x < a.High().x && a.y < b.High().y && b.y < a.High().y;
}

Rect Around(const Rect& a, const Rect& b) { return Rect::FromCorners(Min(a.Low(), b.Low()), Max(a.High(), b.High())); }

} // namespace

DrawBatches::Batch& DrawBatches::Find(const DrawCommand& kind, const Rect& bounds) {
    // Searches from the newest batch back. A label may join an earlier batch of labels past a
    // picture that it doesn't touch; if it overlaps that picture, the search ends and a new batch
    // keeps it on top.
    for (size_t i = m_count; i-- > 0;) {
        Batch& batch = m_batches[i];
        if (IsSameKind(batch.command, kind)) {
            // The bounds may take in empty space between their parts, which can cost a batch but
            // never the right order.
            batch.bounds = Around(batch.bounds, bounds);
            return batch;
        }
        if (Overlap(batch.bounds, bounds)) break;
    }
    if (m_count == m_batches.size()) m_batches.emplace_back();
    Batch& batch = m_batches[m_count++];
    batch.command = kind;
    batch.bounds = bounds;
    batch.indices.clear();
    return batch;
}

void DrawBatches::Add(const DrawCommand& kind, const Rect& bounds, std::span<const uint32_t> indices) {
    const Rect seen = Intersection(bounds, kind.clip);
    if (seen.width <= 0 || seen.height <= 0) return;
    Batch& batch = Find(kind, seen);
    batch.indices.insert(batch.indices.end(), indices.begin(), indices.end());
}

void DrawBatches::WriteTo(DrawList& list) const {
    for (size_t i = 0; i < m_count; ++i) {
        const Batch& batch = m_batches[i];
        DrawCommand& command = list.commands.emplace_back(batch.command);
        // Has to be read before the indices are appended below.
        command.firstIndex = static_cast<uint32_t>(list.indices.size());
        command.indexCount = static_cast<uint32_t>(batch.indices.size());
        list.indices.insert(list.indices.end(), batch.indices.begin(), batch.indices.end());
    }
}

} // namespace torvane
