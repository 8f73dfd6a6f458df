#pragma once
#include "engine/base/Rect.h"

#include <cstdint>
#include <unordered_map>
#include <vector>

namespace torvane {

class FontFace;

// All letters and icons in use, as distance fields in one texture: 255 well inside of a shape, 128 at its outline. One
// rendering of a letter serves every usual size, a finer one the very large ones.
class GlyphAtlas {
public:
    static constexpr int kWidth = 4096;
    // What it has at first, and what it grows to for languages with thousands of letters.
    static constexpr int kHeight = 1024;
    static constexpr int kMostHeight = 4096;
    // The size in pixels at which letters are drawn into the atlas.
    static constexpr int kGlyphSize = 64;
    static constexpr int kFineGlyphSize = 256;
    // From that many units on, letters are drawn finely.
    static constexpr float kFineFrom = 180;
    // How far, in those pixels, the distance field reaches around a shape.
    static constexpr int kSpread = 8;

    struct Glyph {
        // In ems, from the pen's position on the base line; empty for blanks.
        Rect box;
        // From 0 to 1, with the top row first.
        Rect uv;
    };

    GlyphAtlas();
    // Draws the letter when it is new. A full atlas grows once; then it begins anew with that letter. `size` is what it
    // will measure in units.
    const Glyph& Get(const FontFace& face, uint32_t glyph, float size = 0);
    // The middle of an area that is all shape: what plain surfaces are drawn with.
    Vector2 WhiteUv() const { return Vector2{4, 4} / Size(); }
    Vector2 Size() const { return {kWidth, static_cast<float>(m_height)}; }

    // Row by row, as far as it is filled.
    const std::vector<uint8_t>& Pixels() const { return m_pixels; }
    // Changes whenever the pixels did.
    size_t Revision() const { return m_changes.size(); }
    struct Rows {
        int first = 0;
        int end = 0;
    };
    // The rows that have changed since that revision; all of them since 0.
    Rows ChangesSince(size_t revision) const;
    // How often it grew or began anew, which voids all places given before.
    int Restarts() const { return m_restarts; }

private:
    struct Key {
        const FontFace* face;
        uint32_t glyph;
        bool isFine;
        bool operator==(const Key&) const = default;
    };
    struct Hash {
        size_t operator()(const Key& key) const {
            return std::hash<const void*>()(key.face) ^ (key.glyph * 2 + key.isFine) * 0x9E3779B97F4A7C15ULL;
        }
    };

    void Clear();
    void Grow();
    // Finds the upper left corner of free room.
    bool Reserve(int width, int height, int& x, int& y);

    int m_height = kHeight;
    std::vector<uint8_t> m_pixels;
    std::unordered_map<Key, Glyph, Hash> m_glyphs;
    int m_rowX = 0;
    int m_rowY = 0;
    int m_rowHeight = 0;
    std::vector<Rows> m_changes;
    int m_restarts = 0;
};

} // namespace torvane
