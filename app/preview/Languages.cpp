/*
 * Takes the wish for a language out of a program's arguments, and serves the English texts with
 * longer words in place of a real translation. The texts ask the reader set here for their tables;
 * it reads the English files, stretches their vowels and hands the result back under the same
 * paths and keys. So a layout can be tried with long texts while no key or placeholder changes.
 */
#include "app/preview/Languages.h"

#include "engine/base/JsonValue.h"
#include "engine/base/Texts.h"
#include "engine/scene/ContentSource.h"
#include "engine/scene/System.h"

#include <algorithm>

namespace torvane {
namespace {

// Pictures, colours and places stay as they are.
std::string Lengthen(std::string_view text) {
    // Each vowel becomes two accented letters: "Race" turns into "Ráàcéè".
    static const std::map<char, std::string_view> kVowels{{'a', "áà"}, {'e', "éè"}, {'i', "íì"}, {'o', "óò"},
                                                          {'u', "úù"}, {'A', "ÁÀ"}, {'E', "ÉÈ"}, {'I', "ÍÌ"},
                                                          {'O', "ÓÒ"}, {'U', "ÚÙ"}};
    std::string longer;
    char closing = 0;
    for (const char letter : text) {
        // While closing is set, letters are copied unchanged, so tags and placeholders still work:
        // "<b>Go {name}</b>" becomes "<b>Góò {name}</b>".
        if (letter == closing) closing = 0;
        if (letter == '<') closing = '>';
        if (letter == '{') closing = '}';
        const auto vowel = closing == 0 ? kVowels.find(letter) : kVowels.end();
        if (vowel == kVowels.end()) {
            longer += letter;
        } else {
            longer += vowel->second;
        }
    }
    return longer;
}

} // namespace

std::string TakeLanguage(std::vector<std::string>& arguments) {
    const auto option = std::ranges::find(arguments, "--language");
    if (option == arguments.end() || option + 1 == arguments.end()) return "en";
    // Copied before the erase, which moves or removes what option points to.
    const std::string language = option[1];
    arguments.erase(option, option + 2);
    return language;
}

void SpeakInLongWords() {
    const auto files = OpenContent();
    System<Texts>().SetLanguage("long");
    System<Texts>().SetReader([files](const std::string& language) {
        constexpr const char* kTables[] = {".json"};
        std::map<std::string, std::string> tables;
        // Whatever is missing is read in English.
        if (language != "en") return tables;
        for (const std::string& path : files->List("Texts/en", kTables)) {
            JsonValue::Object table;
            for (const auto& [key, text] : JsonValue::Parse(files->Read(path, kTables).value_or("{}")).AsObject()) {
                // An entry with several forms is reduced to its "other" form, so the table written
                // below holds plain texts only.
                const std::string& english = text.IsObject() ? text.Find("other")->AsText() : text.AsText();
                // The ticker has room for so many letters, whatever the language.
                table.emplace_back(key, key.starts_with("News.") ? english : Lengthen(english));
            }
            tables[path] = JsonValue(std::move(table)).Write();
        }
        return tables;
    });
}

} // namespace torvane
