#pragma once
#include "engine/ui/text/FontFace.h"

namespace torvane {

// A font: its own file, and those that step in for letters that it lacks. These are read once a letter asks for them,
// because most players never see East Asian writing, and its files are larger than all others together.
class FontChain {
public:
    // Throws when none of the files is there.
    explicit FontChain(std::vector<std::string> files);

    const FontFace& Main() const { return *m_faces.front(); }
    // The first that has the letter; the very first when none has it.
    const FontFace& Find(uint32_t character) const;

private:
    // False behind the last one.
    bool ReadNext() const;

    std::vector<std::string> m_files;
    mutable size_t m_readCount = 0;
    mutable std::vector<std::shared_ptr<const FontFace>> m_faces;
};

} // namespace torvane
