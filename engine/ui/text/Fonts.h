#pragma once
#include "engine/base/Color.h"
#include "engine/scene/System.h"
#include "engine/ui/text/FontChain.h"
#include "engine/ui/text/GlyphAtlas.h"

#include <map>

namespace torvane {

class Texts;
struct FontList;

// The game's fonts by name, as "Fonts" lists them: each a file and those that step in for letters it lacks. A language
// may put files of its own before them: "languages": {"ja": {"Text": ["NotoSansJP-Medium"]}}. One font, "Icons", holds
// the pictures that stand inside of texts.
class Fonts {
public:
    struct Sprite {
        uint32_t character = 0;
        // None to take the text's colour.
        std::optional<Color> color;
    };

    Fonts();

    const FontChain& Chain(const std::string& name) const;
    const FontFace& Main(const std::string& name) const { return Chain(name).Main(); }
    const FontFace& Icons() const { return Main("Icons"); }
    // By name, whatever its case, or by its place in the list.
    const Sprite* FindSprite(std::string_view name) const;

    GlyphAtlas atlas;
    // Takes up the fonts of the player's language. Once it changes, all texts must be laid out anew.
    int Revision();

private:
    using Chains = std::map<std::string, FontChain>;
    Chains Load(const std::string& language) const;

    const Texts& m_texts;
    int m_textsRevision = 0;
    std::shared_ptr<const FontList> m_list;
    // By language. They stay, because layouts and the atlas know letters by their font.
    std::map<std::string, Chains> m_languages;
    const Chains* m_chains = nullptr;
    int m_languageChanges = 0;
    std::vector<std::pair<std::string, Sprite>> m_sprites;
};

} // namespace torvane
