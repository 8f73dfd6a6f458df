#pragma once
#include "engine/base/Color.h"
#include "engine/ui/text/FontFace.h"
#include "engine/ui/text/GlyphAtlas.h"

#include <map>

namespace torvane {

// The game's fonts by name, as "Fonts/Fonts" lists them: each a file and those that step in for letters it lacks. One
// of them, "Icons", holds the pictures that stand inside of texts.
class Fonts {
public:
    struct Sprite {
        uint32_t character = 0;
        // None to take the text's colour.
        std::optional<Color> color;
    };

    Fonts();

    // The file of a font and those that step in for it.
    using Faces = std::vector<std::shared_ptr<const FontFace>>;
    const Faces& Chain(const std::string& name) const;
    // The first that has the letter; the very first when none has it.
    static const FontFace& Find(const Faces& faces, uint32_t character);
    const FontFace& Main(const std::string& name) const { return *Chain(name).front(); }
    const FontFace& Icons() const { return Main("Icons"); }
    // By name, or by its place in the list.
    const Sprite* FindSprite(std::string_view name) const;

    GlyphAtlas atlas;

private:
    std::map<std::string, Faces> m_chains;
    std::vector<std::pair<std::string, Sprite>> m_sprites;
};

} // namespace torvane
