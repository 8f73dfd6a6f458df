/*
 * Looks letters up in a row of font files and loads the next file only when those read so far lack
 * the letter.
 */
#include "engine/ui/text/FontChain.h"

#include "engine/scene/Resources.h"

#include <stdexcept>

namespace torvane {

FontChain::FontChain(std::vector<std::string> files) : m_files(std::move(files)) {
    if (!ReadNext()) throw std::runtime_error("No file of a font is there");
}

const FontFace& FontChain::Find(uint32_t character) const {
    // Blanks and ends of lines show nothing.
    if (character <= ' ') return Main();
    // ReadNext adds exactly one face when it succeeds, so m_faces[i] is there in either case.
    for (size_t i = 0; i < m_faces.size() || ReadNext(); ++i) {
        if (m_faces[i]->Has(character)) return *m_faces[i];
    }
    return Main();
}

bool FontChain::ReadNext() const {
    while (m_readCount < m_files.size()) {
        // The count moves on even when the file is missing, so each file is tried only once.
        auto face = System<Resources>().Load<FontFace>("Fonts/" + m_files[m_readCount++]);
        if (!face) continue;
        m_faces.push_back(std::move(face));
        return true;
    }
    return false;
}

} // namespace torvane
