/*
 * Lays a label's text out in its box and yields coloured quads and caret places. Update runs the
 * steps in order: the mark-up becomes runs, ShapeAll makes them pieces, BreakLines gathers these
 * into lines, then the text shrinks or is cut off if it must, and Place turns the lines into
 * m_glyphs and m_carets. Pieces measure in ems, so another size needs new lines but no new
 * shaping. Lines are ranges of indices into m_pieces, so the pieces must not be reordered once
 * lines exist. Y points up, with the box's lower edge at 0.
 */
#include "engine/ui/text/TextLayout.h"

#include "engine/base/Texts.h"
#include "engine/base/Utf8.h"
#include "engine/scene/Failure.h"
#include "engine/ui/text/CapitalFont.h"
#include "engine/ui/text/PhraseEnds.h"

#include <algorithm>

namespace torvane {
namespace {

// Shrinking by 0.94 a step stops once the size is no longer above this share: after 15 steps at
// most, at about 0.395.
constexpr float kSmallest = 0.4f;
// How high capital letters are, in ems.
constexpr float kCapitals = 0.72f;
constexpr std::string_view kEllipsis = "…";

// Written without blanks, in contrast to Korean.
bool IsJapanese(uint32_t character) {
    // The syllables of Korean begin at U+AC00, between the two ranges.
    return (character >= 0x2E80 && character < 0xA000) || (character >= 0xF900 && character < 0xFE30);
}

} // namespace

// Returns at once if nothing has changed, so it can be called again and again. The fonts' revision
// counts as well, because pieces point to faces and quads hold places in the atlas.
void TextLayout::Update(Fonts& fonts, const std::string& text, const TextStyle& style, Vector2 box) {
    const int fontsRevision = fonts.Revision();
    if (text == m_source && style == m_style && box == m_box && fontsRevision == m_fontsRevision) return;
    m_fontsRevision = fontsRevision;
    m_source = text;
    m_style = style;
    m_box = box;
    m_mainFace = &fonts.Main(style.font);
    if (style.isRichText) {
        m_rich.Parse(text, style.fontSize);
    } else {
        m_rich.TakePlain(text);
    }
    // Works on the parsed text, so it has to come before the shaping that reads it.
    if (CapitalFont::Is(style.font)) CapitalFont::Apply(m_rich, System<Texts>().Language());
    ShapeAll(fonts, style);

    // 0 means that only line breaks in the text end a line.
    const float width = style.wrap ? box.x : 0;
    float size = style.fontSize;
    // What the font keeps free above its first line and below its last one may stick out.
    const float room = m_mainFace->Ascent() + m_mainFace->Descent() - 1;
    // With an ascent of 1 and a descent of 0.3, a line of size 40 is 52 high, yet it fits a box of
    // 40, as 12 may stick out. A side of the box that is 0 or less sets no limit.
    const auto fits = [&] {
        const auto widest = std::ranges::max_element(m_lines, {}, &Line::width);
        constexpr float kRounding = 0.01f;
        return m_pieces.empty() || ((box.x <= 0 || widest->width <= box.x + kRounding) &&
                                    (box.y <= 0 || Height(size, style) - room * size <= box.y + kRounding));
    };
    BreakLines(size, width);
    // Phrases matter only where a line must break, so they are looked up after a first try. The
    // new break places stay in the pieces and hold for the shrinking below too.
    if (m_isJapanese && m_lines.size() > 1) {
        BreakAtPhrases();
        BreakLines(size, width);
    }
    m_fits = fits();
    if (style.overflow == TextStyle::Overflow::Shrink) {
        // A word cut in two also makes the text shrink, even if its lines would fit.
        while ((!m_fits || m_cutsWord) && size > style.fontSize * kSmallest) {
            size *= 0.94f;
            BreakLines(size, width);
            m_fits = fits();
        }
    } else if (!m_fits && style.overflow == TextStyle::Overflow::Ellipsis) {
        // m_fits stays false after this, telling that the whole text had no room.
        CutOff(fonts, style, box);
    }
    m_shrinkage = size / style.fontSize;
    Place(fonts, style, size, box);
}

void TextLayout::ShapeAll(Fonts& fonts, const TextStyle& style) {
    m_pieces.clear();
    m_isJapanese = false;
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
    // Bold is a font of its own, which takes the place of the label's font.
    const FontChain& font = fonts.Chain(look.isBold ? kBold : style.font);
    for (size_t begin = look.begin; begin < look.end;) {
        // As far as one font has the letters.
        size_t end = begin;
        const FontFace* face = &font.Find(DecodeUtf8(text, end));
        for (size_t next = end; next < look.end; end = next) {
            const uint32_t character = DecodeUtf8(text, next);
            // Blanks and control characters go with whatever font is in use, so they don't tear a
            // stretch apart. On a break `end` still stands before the letter that needs another
            // font.
            if (character > ' ' && &font.Find(character) != face) break;
        }
        m_shaped.clear();
        face->Shape(text, begin, end, style.hasTabularDigits, m_shaped);
        for (const FontFace::ShapedGlyph& shaped : m_shaped) {
            size_t at = shaped.position;
            // Read through a copy, as decoding moves the index. The position is the byte in the
            // text that the glyph stands for.
            const uint32_t character = DecodeUtf8(text, at);
            Piece piece{.face = face,
                        .glyph = shaped.glyph,
                        .position = shaped.position,
                        .advance = shaped.advance,
                        .offsetX = shaped.offsetX,
                        .offsetY = shaped.offsetY,
                        .scale = look.scale,
                        .run = static_cast<uint16_t>(run),
                        .isBlank = character == ' ',
                        .isNewLine = character == '\n',
                        .mayBreakAfter = character == ' ' || character == '-'};
            m_isJapanese |= IsJapanese(character);
            if (look.monospace > 0) {
                // The letter is centred in its cell: with 0.45 for an advance of 0.25 it moves
                // right by 0.1.
                piece.offsetX += (look.monospace - piece.advance) / 2;
                piece.advance = look.monospace;
            }
            piece.advance += style.letterSpacing;
            // Comes last, so that neither a fixed width nor the letter spacing gives the line
            // break a width.
            if (piece.isNewLine) piece.advance = 0;
            m_pieces.push_back(piece);
        }
        begin = end;
    }
}

void TextLayout::AddSprite(Fonts& fonts, size_t run) {
    const TextRun& look = m_rich.runs[run];
    const Fonts::Sprite* sprite = fonts.FindSprite(look.sprite);
    // An unknown picture leaves no piece behind, and ColorOf relies on that.
    if (!sprite) return LogErrorOnce("There is no text sprite " + look.sprite);
    std::string character;
    AppendUtf8(character, sprite->character);
    m_shaped.clear();
    fonts.Icons().Shape(character, 0, character.size(), false, m_shaped);
    for (const FontFace::ShapedGlyph& shaped : m_shaped) {
        m_pieces.push_back({.face = &fonts.Icons(),
                            .glyph = shaped.glyph,
                            .position = static_cast<uint32_t>(look.begin),
                            .advance = shaped.advance,
                            .offsetX = 0,
                            .offsetY = -0.08f,
                            .scale = look.scale * 1.1f,
                            .run = static_cast<uint16_t>(run),
                            .isBlank = false,
                            .isNewLine = false,
                            .mayBreakAfter = false});
    }
}

void TextLayout::BreakAtPhrases() {
    const std::vector<size_t>& ends = PhraseEnds(m_rich.text);
    for (size_t i = 0; i < m_pieces.size(); ++i) {
        const size_t next = i + 1 < m_pieces.size() ? m_pieces[i + 1].position : m_rich.text.size();
        // Replaces the breaks after blanks and hyphens as well. A line may end after a piece if
        // the next one starts where a phrase ends; the search needs the ends in ascending order,
        // as PhraseEnds gives them.
        m_pieces[i].mayBreakAfter = std::ranges::binary_search(ends, next);
    }
}

// Fills each line as far as it goes and falls back to the last break place. At size 10, width 100
// and 1 em per letter, "aaaa bbbbbb" reaches 110 with the last b: the line ends behind the blank
// with a width of 40, and the b's are measured again on the next line.
void TextLayout::BreakLines(float size, float width) {
    m_lines.clear();
    m_cutsWord = false;
    size_t begin = 0;
    size_t lastBreak = 0;
    float x = 0;
    float widthAtBreak = 0;
    // Blanks at a line's end don't count.
    float inked = 0;
    const auto endLine = [&](size_t end, float lineWidth) {
        // The largest piece sets the line's height. A text without pieces still gets one line of
        // scale 1.
        float scale = m_pieces.empty() ? 1.0f : 0.0f;
        for (size_t i = begin; i < end; ++i) scale = std::max(scale, m_pieces[i].scale);
        m_lines.push_back({begin, end, lineWidth, scale > 0 ? scale : 1});
        begin = end;
        x = inked = 0;
    };
    for (size_t i = 0; i < m_pieces.size(); ++i) {
        const Piece& piece = m_pieces[i];
        if (piece.isNewLine) {
            // The line break belongs to the line that it ends.
            endLine(i + 1, inked);
            lastBreak = i + 1;
            continue;
        }
        x += piece.advance * piece.scale * size;
        if (!piece.isBlank) inked = x;
        // `i > begin` leaves at least one piece on each line, however narrow the box; without it
        // the loop would never move on.
        if (width > 0 && inked > width + 0.01f && i > begin) {
            // A break place from before this line doesn't count. Without one in this line, the
            // word is cut before the current piece.
            const bool hasBreak = lastBreak > begin;
            const size_t end = hasBreak ? lastBreak : i;
            m_cutsWord |= !hasBreak;
            endLine(end, hasBreak ? widthAtBreak : x - piece.advance * piece.scale * size);
            lastBreak = end;
            // The loop's ++i then starts at the new line's first piece.
            i = end - 1;
            continue;
        }
        if (piece.mayBreakAfter) {
            lastBreak = i + 1;
            widthAtBreak = inked;
        }
    }
    // A break at the very end of the text opens no further line.
    if (begin < m_pieces.size() || m_lines.empty()) endLine(m_pieces.size(), inked);
}

float TextLayout::Height(float size, const TextStyle& style) const {
    float height = 0;
    // Lines add up by their scale and the extra spacing lies only between them: three plain lines
    // with a spacing of 1.2 make 3.4 line heights.
    for (const Line& line : m_lines) height += line.scale;
    const float extra = (style.lineSpacing - 1) * static_cast<float>(m_lines.size() - 1);
    return (height + extra) * size * (m_mainFace->Ascent() + m_mainFace->Descent());
}

// Keeps the lines that fit and ends the last one with an ellipsis.
void TextLayout::CutOff(Fonts& fonts, const TextStyle& style, Vector2 box) {
    while (m_lines.size() > 1 && box.y > 0 && Height(style.fontSize, style) > box.y) m_lines.pop_back();
    Line& last = m_lines.back();
    m_shaped.clear();
    const FontFace& face = fonts.Chain(style.font).Find(0x2026);
    face.Shape(kEllipsis, 0, kEllipsis.size(), false, m_shaped);
    // Without a glyph for the ellipsis the text just ends where its lines do.
    if (m_shaped.empty() || m_pieces.empty()) return;
    const FontFace::ShapedGlyph dots = m_shaped.front();

    // A line's width leaves out the blanks at its end, so it is counted anew.
    const auto width = [&](size_t piece) { return m_pieces[piece].advance * m_pieces[piece].scale * style.fontSize; };
    // The dots are counted first, so that the loop below makes room for them.
    last.width = dots.advance * style.fontSize;
    for (size_t i = last.begin; i < last.end; ++i) last.width += width(i);
    const auto isBlank = [&](const Piece& piece) { return piece.isBlank || piece.isNewLine; };
    // Also drops blanks and line breaks before the dots. If no letter has room beside them, the
    // dots stand alone.
    while (last.end > last.begin && ((box.x > 0 && last.width > box.x) || isBlank(m_pieces[last.end - 1]))) {
        last.width -= width(--last.end);
    }
    const uint32_t position = last.end < m_pieces.size() ? m_pieces[last.end].position : 0;
    // The dots join the run of the letter before them and so take its colour and strike.
    const uint16_t run = last.end > 0 ? m_pieces[last.end - 1].run : uint16_t{0};
    // Everything behind the last line goes, so the dots directly follow its last piece.
    m_pieces.resize(last.end);
    m_pieces.push_back({.face = &face,
                        .glyph = dots.glyph,
                        .position = position,
                        .advance = dots.advance,
                        .offsetX = 0,
                        .offsetY = 0,
                        .scale = 1,
                        .run = run,
                        .isBlank = false,
                        .isNewLine = false,
                        .mayBreakAfter = false});
    last.end = m_pieces.size();
}

// The tag's colour comes first, then the picture's own, then the label's. The first two are
// multiplied by the label's alpha, so that a label fades as a whole.
Color TextLayout::ColorOf(const Fonts& fonts, const TextStyle& style, const Piece& piece) const {
    const TextRun& run = m_rich.runs[piece.run];
    std::optional<Color> color = run.color;
    if (!color && !run.sprite.empty()) color = fonts.FindSprite(run.sprite)->color;
    return color ? color->WithAlpha(color->a * style.color.a) : style.color;
}

void TextLayout::AddLetter(Fonts& fonts, const TextStyle& style, const Piece& piece, Vector2 pen, float em,
                           float lineEm) {
    // The reference is used up within this call, because the next Get may empty the atlas and void
    // it.
    const GlyphAtlas::Glyph& glyph = fonts.atlas.Get(*piece.face, piece.glyph, em);
    if (glyph.box.width <= 0) return;
    const Rect box{pen.x + (piece.offsetX + glyph.box.x) * em, pen.y + (piece.offsetY + glyph.box.y) * em,
                   glyph.box.width * em, glyph.box.height * em};
    const Color color = ColorOf(fonts, style, piece);
    const TextRun& run = m_rich.runs[piece.run];
    // A colour from a tag or a picture's own look is kept flat; the gradient is for plain letters.
    if (!style.bottomColor || run.color || !run.sprite.empty()) {
        m_glyphs.push_back({box, glyph.uv, color, color, piece.position});
        return;
    }
    // One gradient for the whole line, from its base to the top of its capitals.
    const auto shade = [&](float y) { return Lerp(*style.bottomColor, color, (y - pen.y) / (kCapitals * lineEm)); };
    m_glyphs.push_back({box, glyph.uv, shade(box.High().y), shade(box.y), piece.position});
}

// Draws one bar for each struck run within the line. x also has to advance over runs that aren't
// struck, or later bars would begin too far left.
void TextLayout::AddStrikes(Fonts& fonts, const TextStyle& style, const Line& line, float x, float y, float size) {
    const Vector2 white = fonts.atlas.WhiteUv();
    for (size_t i = line.begin; i < line.end;) {
        const Piece& first = m_pieces[i];
        const float from = x;
        for (; i < line.end && m_pieces[i].run == first.run; ++i) x += m_pieces[i].advance * m_pieces[i].scale * size;
        if (!m_rich.runs[first.run].isStruck) continue;
        const Color color = ColorOf(fonts, style, first);
        const float em = first.scale * size;
        const Rect box{from, y + em * 0.27f, x - from, em * 0.07f};
        // An area of no size in the atlas makes the whole bar take the one white spot.
        m_glyphs.push_back({box, {white.x, white.y, 0, 0}, color, color, first.position});
    }
}

void TextLayout::Place(Fonts& fonts, const TextStyle& style, float size, Vector2 box) {
    m_glyphs.clear();
    m_carets.clear();
    const float lineHeight = size * (m_mainFace->Ascent() + m_mainFace->Descent());
    const float height = Height(size, style);
    m_size = {0, height};
    float top = box.y;
    // For a box of 100 and a text of 40 this gives 70, so the text reaches from 30 to 70.
    if (style.vertical == TextStyle::Vertical::Middle) top = (box.y + height) / 2;
    if (style.vertical == TextStyle::Vertical::Bottom) top = height;
    // Without a height to align in, the text stands on 0.
    if (box.y <= 0) top = height;

    Vector2 end;
    for (const Line& line : m_lines) {
        m_size.x = std::max(m_size.x, line.width);
        // Taken before `top` moves on to the next line.
        const float baseLine = top - size * m_mainFace->Ascent() * line.scale;
        top -= lineHeight * (line.scale + style.lineSpacing - 1);
        TextAlign align = style.align;
        // The look of a line's first piece decides for the whole line.
        if (line.begin < line.end) align = m_rich.runs[m_pieces[line.begin].run].align.value_or(align);
        // Negative if the line is wider than the box; it then hangs over on the left, or on both
        // sides when centred.
        const float free = box.x > 0 ? box.x - line.width : 0;
        const float start = align == TextAlign::Left ? 0 : align == TextAlign::Right ? free : free / 2;
        float x = start;
        bool hasStrike = false;
        for (size_t i = line.begin; i < line.end; ++i) {
            const Piece& piece = m_pieces[i];
            const float em = piece.scale * size;
            // Blanks and line breaks get a caret too, though nothing is drawn for them.
            m_carets.emplace_back(piece.position, Vector2{x, baseLine});
            hasStrike = hasStrike || m_rich.runs[piece.run].isStruck;
            if (!piece.isBlank && !piece.isNewLine) {
                AddLetter(fonts, style, piece, {x, baseLine}, em, line.scale * size);
            }
            x += piece.advance * em;
        }
        end = {x, baseLine};
        if (hasStrike) AddStrikes(fonts, style, line, start, baseLine, size);
    }
    // One more behind the last piece, for a caret at the end of the text.
    m_carets.emplace_back(static_cast<uint32_t>(m_rich.text.size()), end);
}

// A position inside of a character or of joined letters gives the place of the next piece; one
// beyond the text gives its end.
Vector2 TextLayout::CaretAt(size_t position) const {
    for (const auto& [at, place] : m_carets) {
        if (at >= position) return place;
    }
    return m_carets.empty() ? Vector2{} : m_carets.back().second;
}

} // namespace torvane
