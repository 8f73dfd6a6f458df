#pragma once
#include "engine/ui/text/Fonts.h"
#include "engine/ui/text/RichText.h"

namespace torvane {

struct TextStyle {
    std::string font = "Text";
    float fontSize = 40;
    Color color;
    // The colour at the lower edge of the letters, for a gradient; none for one colour.
    std::optional<Color> bottomColor;
    TextAlign align = TextAlign::Left;
    enum class Vertical { Top, Middle, Bottom };
    Vertical vertical = Vertical::Middle;
    bool wrap = true;
    // What happens to text that doesn't fit: it is shown all the same, made smaller, or cut off with an ellipsis.
    enum class Overflow { Show, Shrink, Ellipsis };
    Overflow overflow = Overflow::Show;
    float lineSpacing = 1;
    // Between letters, in ems.
    float letterSpacing = 0;
    bool hasTabularDigits = false;
    bool isRichText = true;
    // What the theme says of a kind of text, such as "title"; throws a LayoutError for an unknown one.
    void ReadLayout(std::string_view kind);
    MEMBERS(font, fontSize, lineSpacing, letterSpacing, hasTabularDigits, wrap)

    bool operator==(const TextStyle&) const = default;
};

// Where every letter of a text goes. It is worked out anew only when something has changed, and then without allocating
// once it has seen texts of that length.
class TextLayout {
public:
    struct Glyph {
        // From the lower left corner of the text's box.
        Rect box;
        Rect uv;
        Color top;
        Color bottom;
        // The byte in the text without mark-up.
        uint32_t position;
    };

    // A box without width or height doesn't limit the text that way.
    void Update(Fonts& fonts, const std::string& text, const TextStyle& style, Vector2 box);

    const std::vector<Glyph>& Glyphs() const { return m_glyphs; }
    // What the lines take up.
    Vector2 Size() const { return m_size; }
    // Whether the text is all there, shrunk or not.
    bool Fits() const { return m_fits; }
    // What Overflow::Shrink has left of its size.
    float Shrinkage() const { return m_shrinkage; }
    int LineCount() const { return static_cast<int>(m_lines.size()); }
    const std::string& PlainText() const { return m_rich.text; }
    // Where the cursor stands before that byte of the text: x, and the base line's y.
    Vector2 CaretAt(size_t position) const;

private:
    struct Piece {
        const FontFace* face;
        uint32_t glyph;
        uint32_t position;
        float advance;
        float offsetX;
        float offsetY;
        // Of the style's size.
        float scale;
        uint16_t run;
        bool isBlank;
        bool isNewLine;
        bool mayBreakAfter;
    };
    struct Line {
        size_t begin;
        size_t end;
        float width;
        float scale;
    };

    void ShapeAll(Fonts& fonts, const TextStyle& style);
    void ShapeRun(Fonts& fonts, const TextStyle& style, size_t run);
    void AddSprite(Fonts& fonts, size_t run);
    void BreakAtPhrases();
    void BreakLines(float size, float width);
    float Height(float size, const TextStyle& style) const;
    void CutOff(Fonts& fonts, const TextStyle& style, Vector2 box);
    void Place(Fonts& fonts, const TextStyle& style, float size, Vector2 box);
    Color ColorOf(const Fonts& fonts, const TextStyle& style, const Piece& piece) const;
    void AddLetter(Fonts& fonts, const TextStyle& style, const Piece& piece, Vector2 pen, float em, float lineEm);
    void AddStrikes(Fonts& fonts, const TextStyle& style, const Line& line, float x, float y, float size);

    std::string m_source;
    TextStyle m_style;
    Vector2 m_box{-1, -1};
    int m_fontsRevision = -1;
    RichText m_rich;
    std::vector<FontFace::ShapedGlyph> m_shaped;
    std::vector<Piece> m_pieces;
    std::vector<Line> m_lines;
    std::vector<Glyph> m_glyphs;
    std::vector<std::pair<uint32_t, Vector2>> m_carets;
    const FontFace* m_mainFace = nullptr;
    bool m_isJapanese = false;
    Vector2 m_size;
    bool m_fits = true;
    // A word was too long for a line of its own.
    bool m_cutsWord = false;
    float m_shrinkage = 1;
};

} // namespace torvane
