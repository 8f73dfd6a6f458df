/*
 * Reads a font file with FreeType and HarfBuzz: FreeType finds letters and gives outlines,
 * HarfBuzz shapes words. Shape cuts text into words, takes known ones from a cache and passes new
 * ones to ShapeWord; Outline sends FreeType's curves through a Pen, which writes lines. Measures
 * are kept in ems, so one face serves all sizes. The shaping buffer and the word caches are shared
 * without a lock, so only one thread may shape at a time.
 */
#include "engine/ui/text/FontFace.h"

#include <cmath>
#include <ft2build.h>
#include <hb-ot.h>
#include <stdexcept>
#include FT_FREETYPE_H
#include FT_OUTLINE_H

namespace torvane {
namespace {

struct Library {
    Library() {
        if (FT_Init_FreeType(&handle) != 0) throw std::runtime_error("FreeType can't start");
    }
    ~Library() { FT_Done_FreeType(handle); }
    FT_Library handle = nullptr;
};

FT_Library FreeType() {
    // Made at the first call; if that throws, the next call tries again.
    static const Library library;
    return library.handle;
}

// Shaping needs it for a moment at a time, and making one costs more than a short text.
hb_buffer_t* SharedBuffer() {
    static const std::unique_ptr<hb_buffer_t, void (*)(hb_buffer_t*)> buffer(hb_buffer_create(), hb_buffer_destroy);
    return buffer.get();
}

// Follows an outline and writes down lines. Its moves answer 0, which tells FreeType to go on.
class Pen {
public:
    Pen(std::vector<OutlineLine>& lines, float scale) : m_lines(lines), m_scale(scale) {}

    // Starts a new contour without drawing a line to it.
    int Move(FT_Vector to) {
        m_at = Scaled(to);
        return 0;
    }
    int Line(FT_Vector to) {
        LineTo(Scaled(to));
        return 0;
    }
    int Curve(FT_Vector control, FT_Vector to) {
        const Vector2 from = m_at;
        const Vector2 a = Scaled(control);
        const Vector2 end = Scaled(to);
        // The length is the curve's bend, 0 when the control point lies midway between the ends.
        Split(Length(from - a * 2 + end), [&](float t) {
            const float u = 1 - t;
            return from * (u * u) + a * (2 * u * t) + end * (t * t);
        });
        return 0;
    }
    int Curve(FT_Vector control, FT_Vector secondControl, FT_Vector to) {
        const Vector2 from = m_at;
        const Vector2 a = Scaled(control);
        const Vector2 b = Scaled(secondControl);
        const Vector2 end = Scaled(to);
        // The larger of the bends at both ends bounds the whole cubic. It counts three times,
        // because a cubic's second derivative has the factor 6 where a quadratic's has 2.
        const float bend = std::max(Length(from - a * 2 + b), Length(a - b * 2 + end));
        Split(3 * bend, [&](float t) {
            const float u = 1 - t;
            return from * (u * u * u) + a * (3 * u * u * t) + b * (3 * u * t * t) + end * (t * t * t);
        });
        return 0;
    }

private:
    Vector2 Scaled(FT_Vector point) const {
        return {static_cast<float>(point.x) * m_scale, static_cast<float>(point.y) * m_scale};
    }
    void LineTo(Vector2 to) {
        m_lines.push_back({m_at, to});
        m_at = to;
    }
    // A curve cut into n lines strays from them by a quarter of its bend over n squared.
    template <class At>
    void Split(float bend, const At& at) {
        constexpr float kStray = 0.02f;
        // A bend of 1 gives 1 + 3 = 4 lines, which stray by 1/64, below 0.02. Without a bend one
        // line is enough.
        const int count = 1 + static_cast<int>(std::sqrt(bend / (4 * kStray)));
        // The last step has t = 1 exactly, so the curve ends on its end point and the contour
        // stays closed.
        for (int i = 1; i <= count; ++i) LineTo(at(static_cast<float>(i) / static_cast<float>(count)));
    }

    std::vector<OutlineLine>& m_lines;
    float m_scale;
    Vector2 m_at;
};

} // namespace

std::shared_ptr<const FontFace> FontFace::Read(const std::string&, std::string bytes) {
    return std::make_shared<const FontFace>(std::move(bytes));
}

// Both libraries read from m_bytes without copying it, so it must neither change nor move while
// the face lives.
FontFace::FontFace(std::string bytes) : m_bytes(std::move(bytes)) {
    const auto* data = reinterpret_cast<const FT_Byte*>(m_bytes.data());
    if (FT_New_Memory_Face(FreeType(), data, static_cast<FT_Long>(m_bytes.size()), 0, &m_face) != 0) {
        throw std::runtime_error("This is no font");
    }
    hb_blob_t* blob = hb_blob_create(m_bytes.data(), static_cast<unsigned>(m_bytes.size()), HB_MEMORY_MODE_READONLY,
                                     nullptr, nullptr);
    hb_face_t* face = hb_face_create(blob, 0);
    // The face holds the blob and the font holds the face, so the references from making them can
    // be let go at once.
    hb_blob_destroy(blob);
    m_font = hb_font_create(face);
    m_unitsPerEm = static_cast<float>(hb_face_get_upem(face));
    hb_face_destroy(face);
    m_ascent = static_cast<float>(m_face->ascender) / m_unitsPerEm;
    // FreeType counts the descender upwards, so it is negative below the base line: -250 of 1000
    // units becomes 0.25.
    m_descent = -static_cast<float>(m_face->descender) / m_unitsPerEm;
}

FontFace::~FontFace() {
    // Both go before m_bytes, which is destroyed only after this body.
    hb_font_destroy(m_font);
    FT_Done_Face(m_face);
}

// Glyph 0 stands for a missing letter.
bool FontFace::Has(uint32_t character) const { return FT_Get_Char_Index(m_face, character) != 0; }

// Texts change, but their words return: each is shaped once. Whatever is no letter is a word of its own, so that
// numbers need no shaping at all.
void FontFace::Shape(std::string_view text, size_t from, size_t to, bool tabular,
                     std::vector<ShapedGlyph>& glyphs) const {
    constexpr size_t kMostWords = 4096;
    // The added bit makes capitals small. Bytes from 0x80 on count as letters too, which keeps
    // UTF-8 characters whole. "Lap 12" falls into "Lap", " ", "1" and "2".
    const auto isLetter = [](char c) { return static_cast<uint8_t>(c | 0x20) >= 'a' && c != '{' && c != '~'; };
    Words& words = m_words[tabular];
    for (size_t begin = from; begin < to;) {
        size_t end = begin + 1;
        while (isLetter(text[begin]) && end < to && isLetter(text[end])) ++end;
        const std::string_view word = text.substr(begin, end - begin);
        auto found = words.find(word);
        if (found == words.end()) {
            // Emptied before the new word goes in, so that `found` stays valid.
            if (words.size() == kMostWords) words.clear();
            found = words.emplace(word, std::vector<ShapedGlyph>()).first;
            ShapeWord(word, tabular, found->second);
        }
        // A copy, since the cached positions count from the word's start: byte 2 of a word that
        // begins at 4 becomes 6, and the cache stays as it is.
        for (ShapedGlyph glyph : found->second) {
            glyph.position += static_cast<uint32_t>(begin);
            glyphs.push_back(glyph);
        }
        begin = end;
    }
}

void FontFace::ShapeWord(std::string_view word, bool tabular, std::vector<ShapedGlyph>& glyphs) const {
    hb_buffer_t* buffer = SharedBuffer();
    hb_buffer_clear_contents(buffer);
    hb_buffer_add_utf8(buffer, word.data(), static_cast<int>(word.size()), 0, static_cast<int>(word.size()));
    // Script, language and direction come from the word itself; clearing the buffer has wiped
    // those of the last one.
    hb_buffer_guess_segment_properties(buffer);
    const hb_feature_t tabularDigits{HB_TAG('t', 'n', 'u', 'm'), 1, HB_FEATURE_GLOBAL_START, HB_FEATURE_GLOBAL_END};
    // The feature is always built, but a count of 0 leaves it out.
    hb_shape(m_font, buffer, &tabularDigits, tabular ? 1 : 0);

    unsigned count = 0;
    const hb_glyph_info_t* infos = hb_buffer_get_glyph_infos(buffer, &count);
    const hb_glyph_position_t* positions = hb_buffer_get_glyph_positions(buffer, &count);
    for (unsigned i = 0; i < count; ++i) {
        // After shaping, codepoint holds the glyph's index, and cluster the byte in the word. An
        // unscaled font measures in its own units, hence the division.
        glyphs.push_back({infos[i].codepoint, infos[i].cluster,
                          static_cast<float>(positions[i].x_advance) / m_unitsPerEm,
                          static_cast<float>(positions[i].x_offset) / m_unitsPerEm,
                          static_cast<float>(positions[i].y_offset) / m_unitsPerEm});
    }
}

uint32_t FontFace::Find(const std::string& name) const { return FT_Get_Name_Index(m_face, name.c_str()); }

std::vector<OutlineLine> FontFace::Outline(uint32_t glyph, float pixelSize) const {
    std::vector<OutlineLine> lines;
    if (FT_Load_Glyph(m_face, glyph, FT_LOAD_NO_SCALE) != 0) return lines;
    // The outline comes in font units: at 50 pixels and 1000 units to the em, 700 units become 35
    // pixels.
    Pen pen{lines, pixelSize / m_unitsPerEm};
    FT_Outline_Funcs moves{};
    // These capture nothing, so they can serve as C function pointers; the pen travels as `user`.
    moves.move_to = [](const FT_Vector* to, void* user) { return static_cast<Pen*>(user)->Move(*to); };
    moves.line_to = [](const FT_Vector* to, void* user) { return static_cast<Pen*>(user)->Line(*to); };
    moves.conic_to = [](const FT_Vector* a, const FT_Vector* to, void* user) {
        return static_cast<Pen*>(user)->Curve(*a, *to);
    };
    moves.cubic_to = [](const FT_Vector* a, const FT_Vector* b, const FT_Vector* to, void* user) {
        return static_cast<Pen*>(user)->Curve(*a, *b, *to);
    };
    // Closes each contour with a line to its start, as DistanceField needs it.
    FT_Outline_Decompose(&m_face->glyph->outline, &moves, &pen);
    return lines;
}

} // namespace torvane
