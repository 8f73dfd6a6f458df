#pragma once
#include "engine/base/Format.h"

#include <functional>
#include <map>
#include <unordered_map>
#include <vector>

namespace torvane {

// The game's visible texts by key, in the player's language, and in English where that lacks one. They stand in tables,
// one for each feature: {"Generic.Quit": "Quit", "Shop.CardsLeft": {"one": "{0} card left", "other": "{0} cards
// left"}}. A text with forms is written in the one that goes with its first number. "=1" means exactly one, and comes
// first: in some languages "one" is 21 too.
class Texts {
public:
    // Gives the tables of a language as JSON texts by name; none for a language that the game doesn't have.
    using Reader = std::function<std::map<std::string, std::string>(const std::string& language)>;

    void SetReader(Reader reader);
    // Reads the tables. What shows texts sees the change by the revision. A broken table is logged and left out.
    void SetLanguage(const std::string& languageCode);
    const std::string& Language() const { return m_language; }
    int Revision() const { return m_revision; }

    bool Has(std::string_view key) const { return Find(key) != nullptr; }
    // The key itself when there is no such text.
    std::string Get(std::string_view key) const { return Pattern(key, {}); }
    template <class... Arguments>
    std::string Get(std::string_view key, const Arguments&... arguments) const {
        return Format(GetCulture(), Pattern(key, FirstNumber(arguments...)), arguments...);
    }
    const Culture& GetCulture() const { return Culture::Of(m_language); }

private:
    struct Entry {
        // By plural form; a text without forms stands under "other".
        std::map<std::string, std::string, std::less<>> forms;
    };
    struct Hash : std::hash<std::string_view> {
        using is_transparent = void;
    };
    using Table = std::unordered_map<std::string, Entry, Hash, std::equal_to<>>;

    void Read(const std::string& language, Table& table) const;
    const Entry* Find(std::string_view key) const;
    std::string Pattern(std::string_view key, std::optional<double> number) const;

    static std::optional<double> FirstNumber() { return {}; }
    template <class First, class... Rest>
    static std::optional<double> FirstNumber(const First& first, const Rest&... rest) {
        if constexpr (std::is_arithmetic_v<First>) {
            return static_cast<double>(first);
        } else {
            return FirstNumber(rest...);
        }
    }

    Reader m_reader;
    std::string m_language = "en";
    Table m_texts;
    Table m_english;
    int m_revision = 0;
};

} // namespace torvane
