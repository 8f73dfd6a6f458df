#include "engine/ui/text/GlyphAtlas.h"

#include "engine/base/Log.h"
#include "engine/ui/text/DistanceField.h"

#include <algorithm>

namespace torvane {

GlyphAtlas::GlyphAtlas() : m_pixels(static_cast<size_t>(kSize) * kSize) {
    for (int row = 0; row < 8; ++row) std::fill_n(m_pixels.begin() + row * kSize, 8, uint8_t{255});
    m_rowX = 9;
    m_rowHeight = 9;
}

bool GlyphAtlas::Reserve(int width, int height, int& x, int& y) {
    if (m_rowX + width > kSize) {
        m_rowY += m_rowHeight;
        m_rowX = 0;
        m_rowHeight = 0;
    }
    if (m_rowY + height > kSize) return false;
    x = m_rowX;
    y = m_rowY;
    // A pixel in between keeps neighbours out of each other's edges.
    m_rowX += width + 1;
    m_rowHeight = std::max(m_rowHeight, height + 1);
    return true;
}

const GlyphAtlas::Glyph& GlyphAtlas::Get(const FontFace& face, uint32_t glyph) {
    const auto found = m_glyphs.find({&face, glyph});
    if (found != m_glyphs.end()) return found->second;

    Glyph& entry = m_glyphs[{&face, glyph}];
    const FontFace::Bitmap bitmap = ToDistanceField(face.Draw(glyph, kGlyphSize), kSpread);
    if (bitmap.width == 0) return entry;
    int x = 0;
    int y = 0;
    if (!Reserve(bitmap.width, bitmap.height, x, y)) {
        Log::Error("The glyph atlas is full");
        return entry;
    }
    for (int row = 0; row < bitmap.height; ++row) {
        std::copy_n(bitmap.pixels.begin() + row * bitmap.width, bitmap.width, m_pixels.begin() + (y + row) * kSize + x);
    }
    constexpr float kEm = kGlyphSize;
    constexpr float kTexture = kSize;
    entry.box = {static_cast<float>(bitmap.left) / kEm, static_cast<float>(bitmap.top - bitmap.height) / kEm,
                 static_cast<float>(bitmap.width) / kEm, static_cast<float>(bitmap.height) / kEm};
    entry.uv = {static_cast<float>(x) / kTexture, static_cast<float>(y) / kTexture,
                static_cast<float>(bitmap.width) / kTexture, static_cast<float>(bitmap.height) / kTexture};
    ++m_revision;
    return entry;
}

} // namespace torvane
