/*
 * Builds the font chains for the current language from a list of fonts, and finds chains and
 * sprites by name. Revision notices a change of language and switches m_chains, so it has to be
 * called before Chain can answer for the new one. Chains once built stay in m_languages, so coming
 * back to a language loads nothing again.
 */
#include "engine/ui/text/Fonts.h"

#include "engine/base/LetterCase.h"
#include "engine/base/Texts.h"
#include "engine/scene/Resources.h"
#include "engine/scene/World.h"
#include "engine/ui/text/CapitalFont.h"

#include <charconv>

namespace torvane {

struct FontList {
    struct SpriteEntry {
        std::string name;
        // The icon's character in hexadecimal digits.
        std::string icon;
        std::string color;
        MEMBERS(name, icon, color)
    };
    using Files = std::map<std::string, std::vector<std::string>>;
    Files fonts;
    std::map<std::string, Files> languages;
    std::vector<SpriteEntry> sprites;
    MEMBERS(fonts, languages, sprites)
};

Fonts::Fonts() : m_texts(System<Texts>()), m_list(System<Resources>().Find<FontList>("Fonts")) {
    if (!m_list) throw std::runtime_error("The list of fonts is missing");
    m_chains = &(m_languages[m_texts.Language()] = Load(m_texts.Language()));
    m_textsRevision = m_texts.Revision();
    for (const FontList::SpriteEntry& entry : m_list->sprites) {
        Sprite sprite;
        // Digits without a prefix: "41" gives 65.
        std::from_chars(entry.icon.data(), entry.icon.data() + entry.icon.size(), sprite.character, 16);
        sprite.color = Color::FromHex(entry.color);
        m_sprites.emplace_back(entry.name, sprite);
    }
}

Fonts::Chains Fonts::Load(const std::string& language) const {
    const auto own = m_list->languages.find(language);
    Chains chains;
    for (const auto& [name, files] : m_list->fonts) {
        std::vector<std::string> all;
        // The language's own files come first, so their shapes win for letters that the general
        // files have too. Fonts that only the language lists are left out.
        if (own != m_list->languages.end() && own->second.contains(name)) all = own->second.at(name);
        all.insert(all.end(), files.begin(), files.end());
        chains.emplace(name, std::move(all));
    }
    return chains;
}

int Fonts::Revision() {
    if (m_textsRevision != m_texts.Revision()) {
        m_textsRevision = m_texts.Revision();
        Chains& chains = m_languages[m_texts.Language()];
        // An empty entry has just been made by the lookup above.
        if (chains.empty()) chains = Load(m_texts.Language());
        // Texts may change without the language doing so; then the chains are the same and nothing
        // counts up.
        if (m_chains != &chains) ++m_languageChanges;
        m_chains = &chains;
    }
    // Grows with either part, so one number tells callers that something is out of date.
    return m_languageChanges + atlas.Restarts();
}

const FontChain& Fonts::Chain(const std::string& name) const {
    const auto found = m_chains->find(std::string(CapitalFont::Base(name)));
    // An unknown name gets the first chain, so the list needs at least one font.
    return found == m_chains->end() ? m_chains->begin()->second : found->second;
}

const Fonts::Sprite* Fonts::FindSprite(std::string_view name) const {
    for (const auto& [known, sprite] : m_sprites) {
        if (EqualsIgnoringCase(known, name)) return &sprite;
    }
    // No name fits, so it may be an index: "2" is the third sprite, while "2x" and an empty name
    // give null.
    size_t index = 0;
    const auto [end, error] = std::from_chars(name.data(), name.data() + name.size(), index);
    const bool isIndex = error == std::errc{} && end == name.data() + name.size() && index < m_sprites.size();
    return isIndex ? &m_sprites[index].second : nullptr;
}

} // namespace torvane
