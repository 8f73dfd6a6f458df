#include "engine/ui/text/FontFace.h"

#include <ft2build.h>
#include <hb-ot.h>
#include <stdexcept>
#include FT_FREETYPE_H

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
    static const Library library;
    return library.handle;
}

// Shaping needs it for a moment at a time, and making one costs more than a short text.
hb_buffer_t* SharedBuffer() {
    static const std::unique_ptr<hb_buffer_t, void (*)(hb_buffer_t*)> buffer(hb_buffer_create(), hb_buffer_destroy);
    return buffer.get();
}

} // namespace

std::shared_ptr<const FontFace> FontFace::Read(const std::string&, std::string bytes) {
    return std::make_shared<const FontFace>(std::move(bytes));
}

FontFace::FontFace(std::string bytes) : m_bytes(std::move(bytes)) {
    const auto* data = reinterpret_cast<const FT_Byte*>(m_bytes.data());
    if (FT_New_Memory_Face(FreeType(), data, static_cast<FT_Long>(m_bytes.size()), 0, &m_face) != 0) {
        throw std::runtime_error("This is no font");
    }
    hb_blob_t* blob = hb_blob_create(m_bytes.data(), static_cast<unsigned>(m_bytes.size()), HB_MEMORY_MODE_READONLY,
                                     nullptr, nullptr);
    hb_face_t* face = hb_face_create(blob, 0);
    hb_blob_destroy(blob);
    m_font = hb_font_create(face);
    m_unitsPerEm = static_cast<float>(hb_face_get_upem(face));
    hb_face_destroy(face);
    m_ascent = static_cast<float>(m_face->ascender) / m_unitsPerEm;
    m_descent = -static_cast<float>(m_face->descender) / m_unitsPerEm;
}

FontFace::~FontFace() {
    hb_font_destroy(m_font);
    FT_Done_Face(m_face);
}

bool FontFace::Has(uint32_t character) const { return FT_Get_Char_Index(m_face, character) != 0; }

// Texts change, but their words return: each is shaped once. Whatever is no letter is a word of its own, so that
// numbers need no shaping at all.
void FontFace::Shape(std::string_view text, size_t from, size_t to, bool tabular,
                     std::vector<ShapedGlyph>& glyphs) const {
    constexpr size_t kMostWords = 4096;
    const auto isLetter = [](char c) { return static_cast<uint8_t>(c | 0x20) >= 'a' && c != '{' && c != '~'; };
    Words& words = m_words[tabular];
    for (size_t begin = from; begin < to;) {
        size_t end = begin + 1;
        while (isLetter(text[begin]) && end < to && isLetter(text[end])) ++end;
        const std::string_view word = text.substr(begin, end - begin);
        auto found = words.find(word);
        if (found == words.end()) {
            if (words.size() == kMostWords) words.clear();
            found = words.emplace(word, std::vector<ShapedGlyph>()).first;
            ShapeWord(word, tabular, found->second);
        }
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
    hb_buffer_guess_segment_properties(buffer);
    const hb_feature_t tabularDigits{HB_TAG('t', 'n', 'u', 'm'), 1, HB_FEATURE_GLOBAL_START, HB_FEATURE_GLOBAL_END};
    hb_shape(m_font, buffer, &tabularDigits, tabular ? 1 : 0);

    unsigned count = 0;
    const hb_glyph_info_t* infos = hb_buffer_get_glyph_infos(buffer, &count);
    const hb_glyph_position_t* positions = hb_buffer_get_glyph_positions(buffer, &count);
    for (unsigned i = 0; i < count; ++i) {
        glyphs.push_back({infos[i].codepoint, infos[i].cluster,
                          static_cast<float>(positions[i].x_advance) / m_unitsPerEm,
                          static_cast<float>(positions[i].x_offset) / m_unitsPerEm,
                          static_cast<float>(positions[i].y_offset) / m_unitsPerEm});
    }
}

uint32_t FontFace::Find(const std::string& name) const { return FT_Get_Name_Index(m_face, name.c_str()); }

FontFace::Bitmap FontFace::Draw(uint32_t glyph, int pixelSize) const {
    FT_Set_Pixel_Sizes(m_face, 0, static_cast<FT_UInt>(pixelSize));
    if (FT_Load_Glyph(m_face, glyph, FT_LOAD_NO_HINTING | FT_LOAD_RENDER) != 0) return {};
    const FT_Bitmap& bitmap = m_face->glyph->bitmap;
    Bitmap result{.width = static_cast<int>(bitmap.width),
                  .height = static_cast<int>(bitmap.rows),
                  .left = m_face->glyph->bitmap_left,
                  .top = m_face->glyph->bitmap_top};
    for (unsigned row = 0; row < bitmap.rows; ++row) {
        const uint8_t* line = bitmap.buffer + static_cast<ptrdiff_t>(row) * bitmap.pitch;
        result.pixels.insert(result.pixels.end(), line, line + bitmap.width);
    }
    return result;
}

} // namespace torvane
