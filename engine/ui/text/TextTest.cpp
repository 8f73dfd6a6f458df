/*
 * Checks the two steps from marked-up text to glyphs: RichText turns tags into runs over a plain
 * text, and TextLayout shapes, breaks and places that text in a box. The parsing tests need no
 * World, while those of the Layout fixture take fonts and texts from the opened content. Within
 * such a test one TextLayout is updated again and again, so an expectation holds for the latest
 * Update before it.
 */
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/base/Texts.h"
#include "engine/base/Utf8.h"
#include "engine/scene/ContentSource.h"
#include "engine/scene/World.h"
#include "engine/ui/text/AsWritten.h"
#include "engine/ui/text/TextLayout.h"

#include <gmock/gmock.h>

namespace torvane {
namespace {

// "text(color scale monospace sprite)" for each run.
std::string Describe(std::string_view source) {
    RichText rich;
    // Sizes are relative to this 50: <size=25> comes out as 0.5, whereas 70% and 0.6em are factors
    // already.
    rich.Parse(source, 50);
    std::string result;
    for (const TextRun& run : rich.runs) {
        result += rich.text.substr(run.begin, run.end - run.begin) + '(';
        if (run.color) result += Format("#{0:0.0}{1:0.0}{2:0.0}", run.color->r, run.color->g, run.color->b);
        if (run.scale != 1) result += Format("x{0:0.0}", run.scale);
        if (run.monospace > 0) result += Format("m{0:0.00}", run.monospace);
        if (run.isStruck) result += "s";
        result += run.sprite + ')';
    }
    return result;
}

TEST(RichText, UnderstandsTheGamesTags) {
    // A sprite stands in the plain text as the single character U+FFFC. Tags that nobody knows
    // stay as text, closing tags without an opening one vanish, and a missing closing quote is
    // forgiven.
    const std::vector<std::pair<std::string, std::string>> cases{
        {"plain", "plain()"},
        {"12 <sprite name=\"CASH\">", "12 ()\uFFFC(CASH)"},
        {"<sprite name=CASH><sprite=1>", "\uFFFC(CASH)\uFFFC(1)"},
        {"<sprite=\"WhiteCash\" name=\"WhiteCash\" color=#fff>", "\uFFFC(#1.01.01.0WhiteCash)"},
        {"<sprite color=#000000 name=\"CHRONO\">", "\uFFFC(#0.00.00.0CHRONO)"},
        {"<sprite name=\"CASH>", "\uFFFC(CASH)"},
        {"a<color=red>b<size=70%>c</color>d</size>", "a()b(#1.00.00.0)c(#1.00.00.0x0.7)d(x0.7)"},
        {"<size=25>a</size><size=0.6em>b", "a(x0.5)b(x0.6)"},
        {"<mspace=0.45em>12</mspace>:", "12(m0.45):()"},
        {"</color>a</size> <s>b</s>", "a ()b(s)"},
        {"1 < 2 <3 <unknown>", "1 < 2 <3 <unknown>()"},
    };
    for (const auto& [source, expected] : cases) EXPECT_EQ(Describe(source), expected) << source;
}

TEST(RichText, ShowsNamesAsTheyWereWritten) {
    for (const std::string name :
         {"<size=900%>Big<sprite name=CASH>", "a<b>c</b>", "<lt>", "1 < 2", "<", "plain {0}"}) {
        RichText rich;
        rich.Parse("<color=red>" + AsWritten(name) + "</color> wants to race", 50);
        EXPECT_EQ(rich.text, name + " wants to race");
        // One run for the red name and one for the rest. A tag inside the name that took effect
        // would change the text or add runs.
        EXPECT_EQ(rich.runs.size(), 2U) << name;
    }
}

// Groups the glyphs by the base line of their carets, which relies on glyphs coming line by line.
// Blanks have no glyph, so they are missing from the result.
std::vector<std::string> LinesOf(const TextLayout& layout) {
    std::vector<std::string> lines;
    float y = 0;
    for (const TextLayout::Glyph& glyph : layout.Glyphs()) {
        const float line = layout.CaretAt(glyph.position).y;
        // The first glyph needs the check for emptiness, as its base line could happen to equal
        // the initial 0.
        if (lines.empty() || line != y) lines.emplace_back();
        size_t end = glyph.position;
        // Moves end behind the whole character, which may take several bytes.
        DecodeUtf8(layout.PlainText(), end);
        lines.back() += layout.PlainText().substr(glyph.position, end - glyph.position);
        y = line;
    }
    return lines;
}

class Layout : public testing::Test {
protected:
    // The members are built before this body runs, so the World is there when the content is put
    // to use.
    Layout() { UseContent(OpenContent()); }

    World world;
    TextStyle style{.fontSize = 40, .vertical = TextStyle::Vertical::Top};
    TextLayout layout;
    Fonts& fonts() { return System<Fonts>(); }
};

TEST_F(Layout, BreaksLinesBetweenWords) {
    layout.Update(fonts(), "Team radio", style, {});
    const float width = layout.Size().x;
    EXPECT_EQ(layout.LineCount(), 1);
    // The height of 0 sets no limit. Only the width, four fifths of what the single line took,
    // forces the break.
    layout.Update(fonts(), "Team radio", style, {width * 0.8f, 0});
    EXPECT_EQ(layout.LineCount(), 2);
    EXPECT_LT(layout.Size().x, width * 0.8f);
    layout.Update(fonts(), "Unbreakable", style, {60, 0});
    EXPECT_GT(layout.LineCount(), 1) << "a word that is too long is broken all the same";
    layout.Update(fonts(), "one\ntwo\n", style, {});
    EXPECT_EQ(layout.LineCount(), 2);
    // Byte 4 is the "t" of "two", behind "one" and its line break. It starts its line at x 0, and
    // lower down means a smaller y. The break at the end of the text opens no third line.
    EXPECT_EQ(layout.CaretAt(4).x, 0);
    EXPECT_LT(layout.CaretAt(4).y, layout.CaretAt(1).y);
}

TEST_F(Layout, MakesTextFit) {
    const std::string text = "The long name of a team";
    style.wrap = false;
    layout.Update(fonts(), text, style, {200, 60});
    EXPECT_FALSE(layout.Fits());
    // Without letters even a box of height 10 is enough for a style of size 40.
    layout.Update(fonts(), "", style, {200, 10});
    EXPECT_TRUE(layout.Fits());
    style.overflow = TextStyle::Overflow::Shrink;
    layout.Update(fonts(), text, style, {200, 60});
    EXPECT_TRUE(layout.Fits());
    EXPECT_LE(layout.Size().x, 200.01f);
    style.wrap = true;
    // With wrapping on, shrinking has to go on until the longest word fits into 120, rather than
    // stop once broken words fill the box.
    layout.Update(fonts(), "Great Britain's", style, {120, 400});
    EXPECT_THAT(LinesOf(layout), testing::ElementsAre("Great", "Britain's")) << "no word in pieces";
    style.wrap = false;
    style.overflow = TextStyle::Overflow::Ellipsis;
    layout.Update(fonts(), text, style, {200, 60});
    EXPECT_LE(layout.Size().x, 200.01f);
    // The text has 18 letters without its blanks, so fewer glyphs show that some were cut off,
    // even with the ellipsis counted.
    EXPECT_LT(layout.Glyphs().size(), 18u);
    style.wrap = true;
    layout.Update(fonts(), "one two\nthree", style, {0, 60});
    // Six letters and one ellipsis make 7. The width is unlimited here, so it is the height of 60
    // that leaves no room for a second line.
    EXPECT_EQ(layout.Glyphs().size(), 7u) << "the first line and the ellipsis";
}

TEST_F(Layout, AlignsAndKeepsDigitsInPlace) {
    style.hasTabularDigits = true;
    layout.Update(fonts(), "111", style, {});
    const float ones = layout.Size().x;
    layout.Update(fonts(), "808", style, {});
    EXPECT_FLOAT_EQ(layout.Size().x, ones);
    layout.Update(fonts(), "<align=right>808", style, {500, 100});
    // Positions count bytes without the mark-up, so 3 is the end of "808" and lies at the right
    // edge of the box.
    EXPECT_NEAR(layout.CaretAt(3).x, 500, 0.01f);
    EXPECT_NEAR(layout.CaretAt(0).x, 500 - ones, 0.01f);
}

TEST_F(Layout, FindsLettersInOtherFontsAndIcons) {
    layout.Update(fonts(), "A <sprite name=\"CASH\">", style, {});
    ASSERT_EQ(layout.Glyphs().size(), 2u);
    // The icon brings its own colour and doesn't take the style's.
    EXPECT_EQ(layout.Glyphs()[1].top, Color::FromHex("#4BE38A"));
    layout.Update(fonts(), "<sprite=1>", style, {});
    EXPECT_EQ(layout.Glyphs()[0].top, Color::FromHex("#4BE38A"));
    style.font = "Number";
    layout.Update(fonts(), ToText(1250, "N0", Culture::Of("fr")), style, {});
    EXPECT_EQ(layout.Glyphs().size(), 4u) << "the narrow blank between groups is no box";
    layout.Update(fonts(), "<sprite name=\"UNKNOWN\">", style, {});
    EXPECT_TRUE(layout.Glyphs().empty());
}

// The glyphs are É, the red x, l and the dot, in this order. White at the top fades to black over
// the height of the line, not of each letter, so the tall l starts nearly white and the low dot
// starts dark.
TEST_F(Layout, ShadesWholeLines) {
    style.color = {1, 1, 1};
    style.bottomColor = Color{0, 0, 0};
    layout.Update(fonts(), "É <color=red>x</color>l.", style, {});
    ASSERT_EQ(layout.Glyphs().size(), 4u);
    EXPECT_EQ(layout.Glyphs()[1].bottom, (Color{1, 0, 0})) << "a coloured letter has no gradient";
    EXPECT_LT(layout.Glyphs()[3].top.r, 0.5f) << "a dot lies in the lower part of its line's gradient";
    EXPECT_GT(layout.Glyphs()[2].top.r, 0.9f);
}

TEST_F(Layout, FollowsTheLanguagesFonts) {
    const auto files = OpenContent();
    // Replaces only the "Fonts" document and passes every other path on to the opened content.
    // Japanese gets a narrower "Text" font; French isn't listed and so falls back to the general
    // one.
    System<Resources>().SetSource(
        {[files](const std::string& path, std::span<const char* const> endings) -> std::optional<std::string> {
             if (path != "Fonts") return files->Read(path, endings);
             return R"({"fonts": {"Text": ["Inter-Medium"], "Icons": ["materialdesignicons-webfont"]},
                        "languages": {"ja": {"Text": ["RobotoCondensed-Bold"]}}})";
         },
         {}});
    // Text, style and box are the same in all three updates, so the layout has to notice by itself
    // that the fonts have changed.
    layout.Update(fonts(), "Wide", style, {});
    const float width = layout.Size().x;
    System<Texts>().SetLanguage("ja");
    layout.Update(fonts(), "Wide", style, {});
    EXPECT_LT(layout.Size().x, width);
    System<Texts>().SetLanguage("fr");
    layout.Update(fonts(), "Wide", style, {});
    EXPECT_FLOAT_EQ(layout.Size().x, width);
}

TEST_F(Layout, WritesCapitalsAsEachLanguageHasThem) {
    struct Case {
        const char* language;
        const char* text;
        const char* shown;
    };
    // Capitals depend on the language: ß becomes SS, and the Turkish i keeps its dot. Tags must
    // come through untouched, or the colour and the sprite would no longer be recognised.
    const std::vector<Case> cases{
        {"en", "Until <color=red>January</color> 31 <sprite name=CASH>", "UNTIL JANUARY 31 \uFFFC"},
        {"de", "<b>Straße</b> frei", "STRASSE FREI"},
        {"tr", "bitiş", "BİTİŞ"},
        {"ru", "До конца", "ДО КОНЦА"},
    };
    style.font = "TitleCapitals";
    for (const auto& [language, text, shown] : cases) {
        System<Texts>().SetLanguage(language);
        layout.Update(fonts(), text, style, {});
        EXPECT_EQ(layout.PlainText(), shown);
    }
    // The layout still holds the last case, whose capitals are then set in "Title" directly for
    // comparison.
    const float width = layout.Size().x;
    style.font = "Title";
    layout.Update(fonts(), cases.back().shown, style, {});
    EXPECT_FLOAT_EQ(layout.Size().x, width) << "the letters are those of the font that it is named after";
}

TEST_F(Layout, SurvivesAFullAtlas) {
    GlyphAtlas& atlas = fonts().atlas;
    // Looks up the pixel in the middle of the letter "I", which is solid there. Text and style
    // never change, so a layout that kept its old uv after the atlas was rearranged would hit the
    // wrong pixel.
    const auto looksWell = [&] {
        layout.Update(fonts(), "I", style, {});
        const Vector2 middle = layout.Glyphs()[0].uv.Center() * atlas.Size();
        return atlas.Pixels()[size_t(middle.y) * GlyphAtlas::kWidth + size_t(middle.x)] > 128;
    };
    EXPECT_TRUE(looksWell());
    // Counts on through both rounds, so that each call asks for another icon and the atlas really
    // fills up.
    uint32_t icon = 1;
    for (const char* time : {"it has grown", "it began anew"}) {
        const size_t revision = atlas.Revision();
        const int restarts = atlas.Restarts();
        while (atlas.Restarts() == restarts) atlas.Get(fonts().Icons(), icon++, GlyphAtlas::kFineFrom);
        EXPECT_EQ(atlas.Size().y, GlyphAtlas::kMostHeight) << time;
        // After a restart everything counts as changed, so the range since the remembered revision
        // begins at 0.
        EXPECT_EQ(atlas.ChangesSince(revision).first, 0) << time;
        EXPECT_TRUE(looksWell());
    }
}

TEST_F(Layout, BreaksEachLanguageWhereItsReadersExpectIt) {
    struct Case {
        const char* text;
        float width;
        std::vector<std::string> lines;
    };
    // Japanese breaks between phrases, not wherever the width runs out: 友達の stands alone with
    // three letters, although the next line shows that six fit into 260. Korean breaks at its
    // blanks.
    const std::vector<Case> cases{
        {"ボスが「タイヤを換えて」と言いました。", 420, {"ボスが「タイヤを", "換えて」と", "言いました。"}},
        {"友達の設計図を見る", 260, {"友達の", "設計図を見る"}},
        {"報酬をいま受け取れます", 300, {"報酬をいま", "受け取れます"}},
        {"타이어를 바꿔 주세요", 200, {"타이어를", "바꿔주세요"}},
    };
    for (const auto& [text, width, lines] : cases) {
        layout.Update(fonts(), text, style, {width, 0});
        EXPECT_EQ(LinesOf(layout), lines) << text;
    }
}

// The texts as they are written: none twice, and all pictures in them known.
TEST_F(Layout, ShowsEveryTextOfTheContent) {
    constexpr const char* kTables[] = {".json"};
    const auto files = OpenContent();
    // Must exist before the language and the content are set again below, so that it catches what
    // loading them logs.
    LogCapture log;
    System<Texts>().SetLanguage("en");
    UseContent(files);
    EXPECT_THAT(log.Texts(), testing::IsEmpty());

    RichText rich;
    const auto check = [&](const std::string& key, const JsonValue& text) {
        rich.Parse(text.AsText(), 40);
        for (const TextRun& run : rich.runs) {
            // Runs of plain letters have no sprite and pass.
            EXPECT_TRUE(run.sprite.empty() || fonts().FindSprite(run.sprite)) << key << ": " << run.sprite;
        }
    };
    for (const std::string& path : files->List("Texts/en", kTables)) {
        const JsonValue table = JsonValue::Parse(*files->Read(path, kTables));
        for (const auto& [key, text] : table.AsObject()) {
            if (!text.IsObject()) check(key, text);
            if (text.IsObject()) {
                // An object holds several forms of one text, and each is checked under the same
                // key.
                for (const auto& [form, version] : text.AsObject()) check(key, version);
            }
        }
    }
}

} // namespace
} // namespace torvane
