/*
 * Checks the translated texts against the English ones. Read turns a folder of JSON tables into
 * one map, and the tests compare its keys, marks, plural forms and sentences with those of
 * English, or look at its line breaks, letters and lengths. The languages come from the folders on
 * disk, so a new one is tested without being named here. The last test compares the English texts
 * with the copy from which the translations were made.
 */
#include "engine/base/Culture.h"
#include "engine/base/JsonValue.h"
#include "engine/base/Utf8.h"
#include "engine/scene/ContentSource.h"
#include "engine/scene/World.h"
#include "engine/ui/text/Fonts.h"
#include "engine/ui/text/RichText.h"

#include <filesystem>
#include <fstream>
#include <gmock/gmock.h>
#include <regex>

namespace torvane {
namespace {

// Ends in a slash because the language's folder is appended directly.
constexpr const char* kTexts = TORVANE_SOURCE_DIR "/content/Texts/";

// By plural form; a text without forms stands under "other".
using Forms = std::map<std::string, std::string>;
// By "table: key", so that each stands where English has it.
using Tables = std::map<std::string, Forms>;

Tables Read(const std::filesystem::path& folder) {
    Tables tables;
    for (const auto& file : std::filesystem::directory_iterator(folder)) {
        std::stringstream json;
        json << std::ifstream(file.path()).rdbuf();
        for (const auto& [key, text] : JsonValue::Parse(json.str()).AsObject()) {
            // The key "Start" in "Race.json" becomes "Race: Start", so equal keys in different
            // tables stay apart.
            Forms& forms = tables[file.path().stem().string() + ": " + key];
            if (!text.IsObject())
                forms["other"] = text.AsText();
            else
                for (const auto& [form, words] : text.AsObject()) forms[form] = words.AsText();
        }
    }
    return tables;
}

std::vector<std::string> OtherLanguages() {
    std::vector<std::string> languages;
    for (const auto& folder : std::filesystem::directory_iterator(kTexts)) {
        if (folder.path().stem() != "en") languages.push_back(folder.path().filename().string());
    }
    // A directory is listed in no certain order; sorting gives the tests a fixed one.
    std::ranges::sort(languages);
    return languages;
}

// Places, pictures and colours in a text.
constexpr const char* kMark = R"(<[^>]*>|\{\d[^}]*\})";

// In whatever order the language has them.
std::vector<std::string> MarksOf(const std::string& text) {
    const std::regex mark(kMark);
    std::vector<std::string> marks;
    for (std::sregex_iterator found(text.begin(), text.end(), mark), end; found != end; ++found) {
        marks.push_back(found->str());
    }
    // "{1} of {0}" and "{0} of {1}" both give "{0}", "{1}". Repeats are kept, so a mark that is
    // written twice in one language only is noticed.
    std::ranges::sort(marks);
    return marks;
}

// Those that whole numbers and fractions of everyday take.
std::set<std::string> PluralFormsOf(const std::string& language) {
    constexpr double kFraction = 1.5;
    std::set<std::string> forms{PluralForm(language, kFraction)};
    // A form that only larger numbers take, like the one for millions in French, isn't asked for.
    for (int number = 0; number <= 100; ++number) forms.insert(PluralForm(language, number));
    return forms;
}

// Of at least three words. Names are the same everywhere.
std::set<std::string> SentencesOf(const Tables& tables) {
    const std::regex mark(kMark);
    // Splits at full stops, colons, exclamation and question marks and line breaks: "Box now!
    // Tyres are worn out" gives "Box now", which is too short to count, and "Tyres are worn out".
    const std::regex part(R"([^\s.!?:][^.!?:\n]*)");
    const std::regex severalWords(R"((.*\b[A-Za-z]{2,}\b){3}.*)");
    // Matches words that begin with a capital, joined by spaces or "and", such as "Hard and Soft
    // Tyres".
    const std::regex name(R"((( |^)(and|[A-Z][A-Za-z-]*[a-z]))+)");
    std::set<std::string> sentences;
    for (const auto& [key, forms] : tables) {
        for (const auto& [form, text] : forms) {
            // Without this, the words inside tags would count as English in each language.
            const std::string words = std::regex_replace(text, mark, "");
            for (std::sregex_iterator found(words.begin(), words.end(), part), end; found != end; ++found) {
                const std::string sentence = found->str();
                if (std::regex_match(sentence, severalWords) && !std::regex_match(sentence, name))
                    sentences.insert(sentence);
            }
        }
    }
    return sentences;
}

class Languages : public testing::TestWithParam<std::string> {
protected:
    const Tables english = Read(std::string(kTexts) + "en");
    const Tables texts = Read(kTexts + GetParam());
};

TEST_P(Languages, HaveAllTextsOfEnglishWithTheirMarks) {
    for (const auto& [key, forms] : english) EXPECT_TRUE(texts.contains(key)) << key << " is missing";
    for (const auto& [key, forms] : texts) {
        const auto original = english.find(key);
        if (original == english.end()) {
            ADD_FAILURE() << key << " isn't in English";
            continue;
        }
        // The English "other" is the measure for these forms, so it has to exist: at would throw
        // without it.
        for (const auto& [form, text] : forms) {
            // Exactly one needs no number.
            if (form != "=1") EXPECT_EQ(MarksOf(text), MarksOf(original->second.at("other"))) << key << ", " << form;
        }
    }
}

TEST_P(Languages, HaveTheirPluralForms) {
    const std::set<std::string> expected = PluralFormsOf(GetParam());
    for (const auto& [key, forms] : texts) {
        const auto original = english.find(key);
        // Several forms on either side are enough. A translation with only "other" where English
        // has more is therefore checked too, and passes if its language needs no other form.
        const bool hasForms = forms.size() > 1 || (original != english.end() && original->second.size() > 1);
        if (!hasForms) continue;
        std::set<std::string> written;
        for (const auto& [form, text] : forms) {
            if (form != "=1") written.insert(form);
        }
        EXPECT_EQ(written, expected) << key;
    }
}

TEST_P(Languages, SayNothingInEnglish) {
    const std::set<std::string> spoken = SentencesOf(texts);
    std::vector<std::string> forgotten;
    // Both sets are sorted, as set_intersection requires. What remains are sentences that stand
    // word for word in both languages.
    std::ranges::set_intersection(spoken, SentencesOf(english), std::back_inserter(forgotten));
    EXPECT_THAT(forgotten, testing::IsEmpty());
}

// Turkish has its "%" in front of the number.
TEST_P(Languages, NeverBreakALineBeforeAMark) {
    // An ordinary space lets the line break at these marks, so the texts need a no-break space
    // there. " %50" and " %{0}" are let through.
    const std::regex breakable(R"( [:;!?]| »|« | %(?![\d{]))");
    for (const auto& [key, forms] : texts) {
        for (const auto& [form, text] : forms) EXPECT_FALSE(std::regex_search(text, breakable)) << key << ": " << text;
    }
}

TEST_P(Languages, AreWrittenInLettersThatTheFontsHave) {
    const World world;
    UseContent(OpenContent());
    const Fonts& fonts = System<Fonts>();
    RichText rich;
    for (const auto& [key, forms] : texts) {
        for (const auto& [form, text] : forms) {
            // Parsed first, so that the letters inside tags aren't looked up in the fonts.
            rich.Parse(text, 40);
            for (size_t at = 0; at < rich.text.size();) {
                constexpr uint32_t kPicture = 0xFFFC;
                // Moves the position on to the next letter, which is why the loop has no step of
                // its own.
                const uint32_t letter = DecodeUtf8(rich.text, at);
                for (const char* font : {"Title", "Text"}) {
                    const bool isThere =
                        letter <= ' ' || letter == kPicture || fonts.Chain(font).Find(letter).Has(letter);
                    EXPECT_TRUE(isThere) << key << ": " << std::hex << letter << " isn't in " << font;
                }
            }
        }
    }
}

TEST_P(Languages, KeepNewsShortEnoughForTheTicker) {
    for (const auto& [key, forms] : texts) {
        // Counts letters and not bytes, as a Cyrillic letter takes two bytes in UTF-8.
        if (key.find(": News.") != key.npos) EXPECT_LE(CountUtf8(forms.at("other")), 112u) << key;
    }
}

// Without a translation there would be nothing to run, which GoogleTest reports as a failure
// unless it is allowed here.
GTEST_ALLOW_UNINSTANTIATED_PARAMETERIZED_TEST(Languages);
// GoogleTest takes only letters, digits and underscores in these names, so "pt-BR" is cut to "pt".
// Names must also be unique, so two languages can't share their first two letters.
INSTANTIATE_TEST_SUITE_P(All, Languages, testing::ValuesIn(OtherLanguages()),
                         [](const auto& language) { return language.param.substr(0, 2); });

// Whoever changes an English text writes the others too, and then copies its table there.
TEST(Languages, AreMadeFromTheEnglishTextsOfToday) {
    const Tables translated = Read(TORVANE_SOURCE_DIR "/art/texts");
    const Tables english = Read(std::string(kTexts) + "en");
    for (const auto& [key, forms] : english) {
        const auto before = translated.find(key);
        // Forms are compared as whole maps, so a changed word, an added form and a lost one all
        // count as a change.
        EXPECT_TRUE(before != translated.end() && before->second == forms) << key << " is new or changed";
    }
}

} // namespace
} // namespace torvane
