/*
 * Fills two tables from the reader, one for the player's language and one for English, and picks
 * from them the pattern that a text is formatted with. English is read only when the reader is
 * set, the other at every change of language. A lookup tries the player's language, then English.
 */
#include "engine/base/Texts.h"

#include "engine/base/Json.h"
#include "engine/base/Log.h"

namespace torvane {

void Texts::SetReader(Reader reader) {
    m_reader = std::move(reader);
    m_english.clear();
    Read("en", m_english);
    SetLanguage(m_language);
}

void Texts::SetLanguage(const std::string& languageCode) {
    m_language = languageCode;
    m_texts.clear();
    // English isn't read twice: with m_texts empty, Find falls through to m_english.
    if (languageCode != "en") Read(languageCode, m_texts);
    ++m_revision;
}

void Texts::Read(const std::string& language, Table& table) const {
    if (!m_reader) return;
    for (const auto& [name, json] : m_reader(language)) {
        try {
            for (const auto& [key, value] : JsonValue::Parse(json).AsObject()) {
                Entry entry;
                if (value.IsObject()) {
                    for (const auto& [form, text] : value.AsObject()) entry.forms[form] = text.AsText();
                } else {
                    entry.forms["other"] = value.AsText();
                }
                // The first one stays. The reader's map is in order of name, so table "a" wins
                // over "b".
                if (!table.emplace(key, std::move(entry)).second) {
                    Log::Error(Format("Texts/{0}/{1}: {2} stands in another table too", language, name, key));
                }
            }
        } catch (const JsonError& error) {
            // Caught for each table, so that those after a broken one are still read.
            Log::Error(Format("Texts/{0}/{1}: {2}", language, name, error.what()));
        }
    }
}

const Texts::Entry* Texts::Find(std::string_view key) const {
    if (const auto found = m_texts.find(key); found != m_texts.end()) return &found->second;
    if (const auto found = m_english.find(key); found != m_english.end()) return &found->second;
    return nullptr;
}

std::string Texts::Pattern(std::string_view key, std::optional<double> number) const {
    const Entry* entry = Find(key);
    if (!entry || entry->forms.empty()) return std::string(key);
    const auto& forms = entry->forms;
    auto form = forms.end();
    if (number && forms.size() > 1) {
        // In Russian 1 takes "=1" where the text has it, while 21 goes on to "one".
        if (number == 1) form = forms.find("=1");
        // A text that steps in from English follows English.
        if (form == forms.end()) form = forms.find(PluralForm(m_texts.contains(key) ? m_language : "en", *number));
    }
    // Reached without a number, with a single form, or when the language's form is missing.
    if (form == forms.end()) form = forms.find("other");
    return form == forms.end() ? forms.begin()->second : form->second;
}

} // namespace torvane
