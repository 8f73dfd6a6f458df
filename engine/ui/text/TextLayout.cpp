#include "engine/ui/text/TextLayout.h"

#include "engine/base/Utf8.h"

#include <algorithm>

namespace torvane {
namespace {

constexpr float kSmallest = 0.4f;
constexpr std::string_view kEllipsis = "…";

// Chinese, Japanese and Korean break between any two characters.
bool IsIdeograph(uint32_t character) { return character >= 0x2E80 && character < 0xFE30; }

} // namespace

void TextLayout::Update(Fonts& fonts, const std::string& text, const TextStyle& style, Vector2 box) {
    if (text == m_source && style == m_style && box == m_box) return;
    m_source = text;
    m_style = style;
    m_box = box;
    m_mainFace = &fonts.Main(style.font);
    if (style.isRichText) {
        RichText::Parse(text, style.fontSize, m_rich);
    } else {
        RichText::TakePlain(text, m_rich);
    }
    ShapeAll(fonts, style);

    const float width = style.wrap ? box.x : 0;
    float size = style.fontSize;
    const auto fits = [&] {
        const auto widest = std::ranges::max_element(m_lines, {}, &Line::width);
        constexpr float kRounding = 0.01f;
        return (box.x <= 0 || m_lines.empty() || widest->width <= box.x + kRounding) &&
               (box.y <= 0 || Height(size, style) <= box.y + kRounding);
    };
    BreakLines(size, width);
    m_fits = fits();
    if (!m_fits && style.overflow == TextStyle::Overflow::Shrink) {
        while (!fits() && size > style.fontSize * kSmallest) {
            size *= 0.94f;
            BreakLines(size, width);
        }
        m_fits = fits();
    } else if (!m_fits && style.overflow == TextStyle::Overflow::Ellipsis) {
        CutOff(fonts, style, box);
    }
    m_shrinkage = size / style.fontSize;
    Place(fonts, style, size, box);
}

void TextLayout::ShapeAll(Fonts& fonts, const TextStyle& style) {
    m_pieces.clear();
    for (size_t run = 0; run < m_rich.runs.size(); ++run) {
        if (m_rich.runs[run].sprite.empty()) {
            ShapeRun(fonts, style, run);
        } else {
            AddSprite(fonts, run);
        }
    }
}

void TextLayout::ShapeRun(Fonts& fonts, const TextStyle& style, size_t run) {
    const TextRun& look = m_rich.runs[run];
    const std::string& text = m_rich.text;
    static const std::string kBold = "Bold";
    const Fonts::Faces& faces = fonts.Chain(look.isBold ? kBold : style.font);
    for (size_t begin = look.begin; begin < look.end;) {
        // As far as one font has the letters.
        size_t end = begin;
        const FontFace* face = &Fonts::Find(faces, DecodeUtf8(text, end));
        for (size_t next = end; next < look.end; end = next) {
            const uint32_t character = DecodeUtf8(text, next);
            if (character > ' ' && &Fonts::Find(faces, character) != face) break;
        }
        m_shaped.clear();
        face->Shape(text, begin, end, style.hasTabularDigits, m_shaped);
        for (const FontFace::ShapedGlyph& shaped : m_shaped) {
            size_t at = shaped.position;
            const uint32_t character = DecodeUtf8(text, at);
            Piece piece{face,
                        shaped.glyph,
                        shaped.position,
                        shaped.advance,
                        shaped.offsetX,
                        shaped.offsetY,
                        look.scale,
                        static_cast<uint16_t>(run),
                        character == ' ',
                        character == '\n',
                        character == ' ' || character == '-' || IsIdeograph(character)};
            if (look.monospace > 0) {
                piece.offsetX += (look.monospace - piece.advance) / 2;
                piece.advance = look.monospace;
            }
            piece.advance += style.letterSpacing;
            if (piece.isNewLine) piece.advance = 0;
            m_pieces.push_back(piece);
        }
        begin = end;
    }
}

void TextLayout::AddSprite(Fonts& fonts, size_t run) {
    const TextRun& look = m_rich.runs[run];
    const Fonts::Sprite* sprite = fonts.FindSprite(look.sprite);
    if (!sprite) return;
    std::string character;
    AppendUtf8(character, sprite->character);
    m_shaped.clear();
    fonts.Icons().Shape(character, 0, character.size(), false, m_shaped);
    for (const FontFace::ShapedGlyph& shaped : m_shaped) {
        m_pieces.push_back({&fonts.Icons(), shaped.glyph, static_cast<uint32_t>(look.begin), shaped.advance, 0, -0.08f,
                            look.scale * 1.1f, static_cast<uint16_t>(run), false, false, false});
    }
}

void TextLayout::BreakLines(float size, float width) {
    m_lines.clear();
    size_t begin = 0;
    size_t lastBreak = 0;
    float x = 0;
    float widthAtBreak = 0;
    // Blanks at a line's end don't count.
    float inked = 0;
    const auto endLine = [&](size_t end, float lineWidth) {
        float scale = m_pieces.empty() ? 1.0f : 0.0f;
        for (size_t i = begin; i < end; ++i) scale = std::max(scale, m_pieces[i].scale);
        m_lines.push_back({begin, end, lineWidth, scale > 0 ? scale : 1});
        begin = end;
        x = inked = 0;
    };
    for (size_t i = 0; i < m_pieces.size(); ++i) {
        const Piece& piece = m_pieces[i];
        if (piece.isNewLine) {
            endLine(i + 1, inked);
            lastBreak = i + 1;
            continue;
        }
        x += piece.advance * piece.scale * size;
        if (!piece.isBlank) inked = x;
        if (width > 0 && inked > width + 0.01f && i > begin) {
            const bool hasBreak = lastBreak > begin;
            const size_t end = hasBreak ? lastBreak : i;
            endLine(end, hasBreak ? widthAtBreak : x - piece.advance * piece.scale * size);
            lastBreak = end;
            i = end - 1;
            continue;
        }
        if (piece.mayBreakAfter) {
            lastBreak = i + 1;
            widthAtBreak = inked;
        }
    }
    if (begin < m_pieces.size() || m_lines.empty()) endLine(m_pieces.size(), inked);
}

float TextLayout::Height(float size, const TextStyle& style) const {
    float height = 0;
    for (const Line& line : m_lines) height += line.scale;
    const float extra = (style.lineSpacing - 1) * static_cast<float>(m_lines.size() - 1);
    return (height + extra) * size * (m_mainFace->Ascent() + m_mainFace->Descent());
}

// Keeps the lines that fit and ends the last one with an ellipsis.
void TextLayout::CutOff(Fonts& fonts, const TextStyle& style, Vector2 box) {
    while (m_lines.size() > 1 && box.y > 0 && Height(style.fontSize, style) > box.y) m_lines.pop_back();
    Line& last = m_lines.back();
    m_shaped.clear();
    const FontFace& face = Fonts::Find(fonts.Chain(style.font), 0x2026);
    face.Shape(kEllipsis, 0, kEllipsis.size(), false, m_shaped);
    if (m_shaped.empty()) return;
    const float room = box.x - m_shaped[0].advance * style.fontSize;
    while (last.end > last.begin && last.width > room) {
        --last.end;
        last.width -= m_pieces[last.end].advance * m_pieces[last.end].scale * style.fontSize;
    }
    const uint32_t position = last.end < m_pieces.size() ? m_pieces[last.end].position : 0;
    const uint16_t run = last.end > 0 ? m_pieces[last.end - 1].run : uint16_t{0};
    m_pieces.resize(last.end);
    m_pieces.push_back({&face, m_shaped[0].glyph, position, m_shaped[0].advance, 0, 0, 1, run, false, false, false});
    last.width += m_shaped[0].advance * style.fontSize;
    last.end = m_pieces.size();
}

void TextLayout::AddStrike(Fonts& fonts, const Line& line, float x, float y, float size, Color color) {
    float from = -1;
    const Vector2 white = fonts.atlas.WhiteUv();
    for (size_t i = line.begin; i <= line.end; ++i) {
        const bool isStruck = i < line.end && m_rich.runs[m_pieces[i].run].isStruck;
        if (isStruck && from < 0) from = x;
        if (!isStruck && from >= 0) {
            m_glyphs.push_back(
                {{from, y + size * 0.27f, x - from, size * 0.07f}, {white.x, white.y, 0, 0}, color, color, 0});
            from = -1;
        }
        if (i < line.end) x += m_pieces[i].advance * m_pieces[i].scale * size;
    }
}

void TextLayout::Place(Fonts& fonts, const TextStyle& style, float size, Vector2 box) {
    m_glyphs.clear();
    m_carets.clear();
    const float lineHeight = size * (m_mainFace->Ascent() + m_mainFace->Descent());
    const float height = Height(size, style);
    m_size = {0, height};
    float top = box.y;
    if (style.vertical == TextStyle::Vertical::Middle) top = (box.y + height) / 2;
    if (style.vertical == TextStyle::Vertical::Bottom) top = height;
    if (box.y <= 0) top = height;

    bool hasStrike = false;
    for (const Line& line : m_lines) {
        m_size.x = std::max(m_size.x, line.width);
        const float baseLine = top - size * m_mainFace->Ascent() * line.scale;
        top -= lineHeight * (line.scale + style.lineSpacing - 1);
        TextAlign align = style.align;
        if (line.begin < line.end) align = m_rich.runs[m_pieces[line.begin].run].align.value_or(align);
        const float free = box.x > 0 ? box.x - line.width : 0;
        const float start = align == TextAlign::Left ? 0 : align == TextAlign::Right ? free : free / 2;
        float x = start;
        for (size_t i = line.begin; i < line.end; ++i) {
            const Piece& piece = m_pieces[i];
            const TextRun& run = m_rich.runs[piece.run];
            const float em = piece.scale * size;
            m_carets.emplace_back(piece.position, Vector2{x, baseLine});
            hasStrike = hasStrike || run.isStruck;
            if (!piece.isBlank && !piece.isNewLine) {
                const GlyphAtlas::Glyph& glyph = fonts.atlas.Get(*piece.face, piece.glyph);
                Color color = run.color ? run.color->WithAlpha(run.color->a * style.color.a) : style.color;
                if (!run.sprite.empty() && !run.color) {
                    const Fonts::Sprite* sprite = fonts.FindSprite(run.sprite);
                    if (sprite && sprite->color) color = sprite->color->WithAlpha(style.color.a);
                }
                const Color bottom = style.bottomColor && !run.color && run.sprite.empty() ? *style.bottomColor : color;
                const Rect at{x + (piece.offsetX + glyph.box.x) * em, baseLine + (piece.offsetY + glyph.box.y) * em,
                              glyph.box.width * em, glyph.box.height * em};
                if (glyph.box.width > 0) m_glyphs.push_back({at, glyph.uv, color, bottom, piece.position});
            }
            x += piece.advance * em;
        }
        m_carets.emplace_back(static_cast<uint32_t>(m_rich.text.size()), Vector2{x, baseLine});
        if (hasStrike) AddStrike(fonts, line, start, baseLine, size, style.color);
    }
}

Vector2 TextLayout::CaretAt(size_t position) const {
    for (const auto& [at, place] : m_carets) {
        if (at >= position) return place;
    }
    return m_carets.empty() ? Vector2{} : m_carets.back().second;
}

} // namespace torvane
