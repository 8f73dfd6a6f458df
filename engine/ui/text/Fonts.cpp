#include "engine/ui/text/Fonts.h"

#include "engine/base/Json.h"
#include "engine/scene/Resources.h"
#include "engine/scene/World.h"

#include <charconv>

namespace torvane {
namespace {

struct FontList {
    static constexpr const char* kEndings[] = {".json"};
    static std::shared_ptr<const FontList> Read(const std::string&, const std::string& bytes) {
        return std::make_shared<const FontList>(ParseJson<FontList>(bytes));
    }

    struct SpriteEntry {
        std::string name;
        // The icon's character in hexadecimal digits.
        std::string icon;
        std::string color;
        MEMBERS(name, icon, color)
    };
    std::map<std::string, std::vector<std::string>> fonts;
    std::vector<SpriteEntry> sprites;
    MEMBERS(fonts, sprites)
};

} // namespace

Fonts::Fonts() {
    Resources& resources = World::Current().System<Resources>();
    const auto list = resources.Load<FontList>("Fonts");
    if (!list) throw std::runtime_error("The list of fonts is missing");
    for (const auto& [name, files] : list->fonts) {
        for (const std::string& file : files) {
            if (auto face = resources.Load<FontFace>("Fonts/" + file)) m_chains[name].push_back(std::move(face));
        }
        if (m_chains[name].empty()) throw std::runtime_error("No file of the font " + name + " is there");
    }
    for (const FontList::SpriteEntry& entry : list->sprites) {
        Sprite sprite;
        std::from_chars(entry.icon.data(), entry.icon.data() + entry.icon.size(), sprite.character, 16);
        sprite.color = Color::FromHex(entry.color);
        m_sprites.emplace_back(entry.name, sprite);
    }
}

const Fonts::Faces& Fonts::Chain(const std::string& name) const {
    const auto found = m_chains.find(name);
    return found == m_chains.end() ? m_chains.begin()->second : found->second;
}

const FontFace& Fonts::Find(const Faces& faces, uint32_t character) {
    for (const auto& face : faces) {
        if (face->Has(character)) return *face;
    }
    return *faces.front();
}

const Fonts::Sprite* Fonts::FindSprite(std::string_view name) const {
    for (const auto& [known, sprite] : m_sprites) {
        if (known == name) return &sprite;
    }
    size_t index = 0;
    const auto [end, error] = std::from_chars(name.data(), name.data() + name.size(), index);
    const bool isIndex = error == std::errc{} && end == name.data() + name.size() && index < m_sprites.size();
    return isIndex ? &m_sprites[index].second : nullptr;
}

} // namespace torvane
