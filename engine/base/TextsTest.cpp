/*
 * Checks the choice of language and plural form, the trimming of typed text, and what becomes of
 * faulty tables. The readers are lambdas that give small JSON tables, so no files are needed.
 */
#include "engine/base/Log.h"
#include "engine/base/Texts.h"
#include "engine/base/TypedText.h"

#include <gmock/gmock.h>

namespace torvane {
namespace {

TEST(Texts, ComeInThePlayersLanguageOrInEnglish) {
    Texts texts;
    texts.SetReader([](const std::string& language) -> std::map<std::string, std::string> {
        if (language == "en") {
            return {{"generic", R"({"Generic.Quit": "Quit", "Race.Time": "{0:0.0} s"})"},
                    {"shop", R"({"Shop.Cards": {"one": "{0} card", "other": "{0:N0} cards"}})"}};
        }
        if (language == "fr") return {{"generic", R"({"Generic.Quit": "Quitter"})"}};
        // Reached by any language but the two above, here "ru". The patterns write the count
        // second, though it is the first argument.
        return {{"race", R"({"Race.Laps": {"=1": "последний круг", "one": "{1}: {0} круг", "few": "{1}: {0} круга",
                                           "many": "{1}: {0} кругов", "other": "{1}: {0} круга"}})"}};
    });
    EXPECT_EQ(texts.Get("Generic.Quit"), "Quit");
    EXPECT_EQ(texts.Get("Shop.Cards", 1), "1 card");
    // N0 groups the thousands by the culture, here with a comma.
    EXPECT_EQ(texts.Get("Shop.Cards", 1200), "1,200 cards");
    EXPECT_EQ(texts.Get("Nowhere.Known"), "Nowhere.Known");
    EXPECT_FALSE(texts.Has("Nowhere.Known"));

    const int revision = texts.Revision();
    texts.SetLanguage("fr");
    EXPECT_GT(texts.Revision(), revision);
    EXPECT_EQ(texts.Get("Generic.Quit"), "Quitter");
    // The pattern comes from English, but the number is written the French way, with a comma.
    EXPECT_EQ(texts.Get("Race.Time", 1.5), "1,5 s");
    // The text steps in from English, so 0 takes the English "other".
    EXPECT_EQ(texts.Get("Shop.Cards", 0), "0 cards") << "French would have one form for 0 and 1";

    texts.SetLanguage("ru");
    // 1 takes "=1", which leaves the name out; 21 takes "one", which has it.
    const std::vector<std::pair<int, std::string>> laps{
        {1, "последний круг"}, {2, "Mags: 2 круга"}, {5, "Mags: 5 кругов"}, {21, "Mags: 21 круг"}};
    for (const auto& [count, text] : laps) EXPECT_EQ(texts.Get("Race.Laps", count, "Mags"), text);
}

TEST(TypedText, IsTrimmedToWhatCanBeSeen) {
    // Blanks go only from the ends: the zero-width space between "a" and "b" stays. A variation
    // selector stays behind a heart, but goes where nothing seen stands before it.
    const std::vector<std::pair<std::string, std::string>> cases{
        {"  Night Shift \t\r\n", "Night Shift"},
        {"\u200B\u00A0Team\u2060\u3000", "Team"},
        {" \u200B\u200D\uFEFF\u2800\u3164\u00AD ", ""},
        {"", ""},
        {"\u2764\uFE0F ", "\u2764\uFE0F"},
        {"\uFE0Fa\u200Bb", "a\u200Bb"},
        {"\u0633\u0631\u0639\u0629", "\u0633\u0631\u0639\u0629"},
    };
    for (const auto& [typed, expected] : cases) EXPECT_EQ(TrimTyped(typed), expected) << typed;
}

TEST(Texts, BrokenTablesAreLoggedAndLeftOut) {
    Texts texts;
    // Stands before SetReader, which reads English at once and logs then.
    LogCapture log;
    texts.SetReader([](const std::string&) -> std::map<std::string, std::string> {
        // "b" is read after "a", so its A.One comes too late and is logged. Its B.Two is a number,
        // not a text, which ends that table.
        return {{"a", R"({"A.One": "1"})"}, {"b", R"({"A.One": "2", "B.Two": 3})"}};
    });
    EXPECT_EQ(texts.Get("A.One"), "1");
    EXPECT_THAT(log.Texts(),
                testing::ElementsAre("Texts/en/b: A.One stands in another table too", "Texts/en/b: expected a text"));
}

} // namespace
} // namespace torvane
