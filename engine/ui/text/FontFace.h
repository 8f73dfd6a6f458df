#pragma once
#include "engine/ui/text/DistanceField.h"

#include <cstdint>
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

struct FT_FaceRec_;
struct hb_font_t;

namespace torvane {

// One font file: its letters' shapes and how they stand beside each other.
class FontFace {
public:
    static constexpr const char* kEndings[] = {".ttf", ".otf"};
    // Throws for what is no font.
    static std::shared_ptr<const FontFace> Read(const std::string& path, std::string bytes);
    explicit FontFace(std::string bytes);
    ~FontFace();
    FontFace(const FontFace&) = delete;
    FontFace& operator=(const FontFace&) = delete;

    struct ShapedGlyph {
        uint32_t glyph;
        // The byte in the text that it stands for.
        uint32_t position;
        // In ems.
        float advance;
        float offsetX;
        float offsetY;
    };
    // The letters of one stretch of text, appended to `glyphs`. With `tabular` all digits are equally wide.
    void Shape(std::string_view text, size_t from, size_t to, bool tabular, std::vector<ShapedGlyph>& glyphs) const;
    bool Has(uint32_t character) const;
    // The letter of that name, as icon fonts have them; 0 when there is none.
    uint32_t Find(const std::string& name) const;

    struct TextHash : std::hash<std::string_view> {
        using is_transparent = void;
    };

    // In ems: from the base line to the top and to the bottom of a line.
    float Ascent() const { return m_ascent; }
    float Descent() const { return m_descent; }

    // A letter's outline at that many pixels to the em, from the pen on the base line; its curves are split finely.
    std::vector<OutlineLine> Outline(uint32_t glyph, float pixelSize) const;

private:
    using Words = std::unordered_map<std::string, std::vector<ShapedGlyph>, TextHash, std::equal_to<>>;
    void ShapeWord(std::string_view word, bool tabular, std::vector<ShapedGlyph>& glyphs) const;

    std::string m_bytes;
    FT_FaceRec_* m_face = nullptr;
    hb_font_t* m_font = nullptr;
    float m_unitsPerEm = 1000;
    float m_ascent = 1;
    float m_descent = 0.25f;
    // Shaped words, with the letters' own digits and with equally wide ones.
    mutable Words m_words[2];
};

} // namespace torvane
