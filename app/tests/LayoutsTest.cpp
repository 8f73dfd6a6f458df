/*
 * Opens the XML layouts under the content directory in a sample game, looks at them on several
 * screen sizes and in several languages, and collects what is wrong as lines of text. OpenedLayout
 * shows one layout, measures it, presses its buttons and keeps the errors that were logged
 * meanwhile. English has to be looked at first, because texts that cover each other there are the
 * baseline for the other languages. One test feeds it a layout full of planted faults to show that
 * they are found, and the parametrised test judges the real ones in child processes. The last test
 * reads the XML as plain text and checks how attributes are spelt.
 */
#include "app/preview/Languages.h"
#include "app/preview/LayoutPreview.h"
#include "app/preview/SampleGame.h"
#include "core/audio/RandomClipPlayer.h"
#include "engine/base/Contains.h"
#include "engine/base/Log.h"
#include "engine/base/Texts.h"
#include "engine/platform/SoundClip.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/Failure.h"
#include "engine/scene/Resources.h"
#include "engine/scene/Template.h"
#include "engine/scene/motion/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/DropDown.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScreenSizes.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Slider.h"
#include "engine/ui/TextInput.h"
#include "engine/ui/Toggle.h"
#include "engine/ui/UserInterface.h"
#include "onboarding/screens/OnboardingMessage.h"
#include "progression/screens/celebrations/CelebrationScreen.h"
#include "race/hud/top/RaceOptionsMenu.h"
#include "ui/common/BackButton.h"
#include "ui/common/CoversHome.h"
#include "ui/common/popups/PopupController.h"
#include "ui/shell/LanguagePanel.h"

#include <filesystem>
#include <fstream>
#include <gmock/gmock.h>
#include <iostream>
#include <regex>

namespace torvane {

// What a press on it does fails.
class Trap : public Component {
public:
    // The planted layout binds a button to it as Bad.Spring, after the name of the object that
    // holds the component, and the test expects these words among the logged errors.
    void Spring() { throw std::runtime_error("The trap has sprung"); }
    OPERATIONS(Spring)
};
COMPONENT(Trap)

namespace {

// The game's own popups stand in it.
constexpr const char* kOpenAnyway = "Prefabs/UI/Popups/PopupController";

// Paths are relative to the content directory and have no extension, so
// content/Prefabs/UI/Shop.xml would become Prefabs/UI/Shop.
std::vector<std::string> AllLayouts() {
    const std::filesystem::path content = TORVANE_SOURCE_DIR "/content";
    std::vector<std::string> paths;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(content)) {
        if (entry.path().extension() != ".xml") continue;
        paths.push_back(std::filesystem::relative(entry.path(), content).replace_extension().string());
    }
    std::erase(paths, kOpenAnyway);
    // A directory is walked in no fixed order, and the paths become test cases, so sorting keeps
    // their sequence the same from run to run.
    std::ranges::sort(paths);
    return paths;
}

// One layout in the sample game, and what is wrong with it.
class OpenedLayout {
public:
    explicit OpenedLayout(std::string path, std::shared_ptr<const Template> layout = nullptr)
        : m_path(std::move(path)) {
        if (layout) System<Resources>().Put(m_path, std::move(layout));
        // Has to come before Open: the list must hold just the buttons of the game around the
        // layout. Taken later, it would hold the layout's own as well, and Buttons would leave out
        // everything that is to be pressed.
        m_gamesOwn = m_world.FindAll<Button>(SceneObject::Including::Inactive);
        Open();
    }

    // On a screen of that size, with everything in it switched on.
    std::vector<std::string> FaultsOn(const ScreenSize& size) {
        m_world.screen.Resize(size.pixels);
        m_world.screen.SetSafeMargins(size.margins);
        m_world.Advance(kMoment);
        for (const Rectangle* rectangle : m_world.FindAll<Rectangle>(SceneObject::Including::Inactive)) {
            // What is off only because a parent is off has its own switch on and is left alone,
            // since it shows as soon as the parent does. What is switched here is remembered, both
            // to switch it back and for SwitchOf.
            if (rectangle->Object().IsSelfActive()) continue;
            m_wereOff.emplace_back(rectangle->Object());
            rectangle->Object().SetActive(true);
        }
        // Tweens are brought to their end, so that things are measured where they come to rest and
        // not halfway. Groups that are faded out are made opaque for the same reason.
        KillAllTweens(Tween::Ending::Complete);
        for (CanvasGroup* group : m_world.FindAll<CanvasGroup>()) group->alpha = 1;
        // Sizes and glyphs are read below, so everything is arranged and drawn again after the
        // switching.
        System<UserInterface>().ArrangeAll();
        System<UserInterface>().Draw();
        // Both searches must run before the objects are switched off again, and CoveredTexts also
        // needs m_wereOff as it stands now.
        std::vector<std::string> faults = Faults();
        std::set<std::string> covered = CoveredTexts();
        // Texts that cover each other in English are not reported, just remembered, over all sizes
        // looked at so far. In another language a pair counts only if English never had it, so a
        // look in another language before the English ones would report pairs that English has
        // too.
        if (m_texts.Language() == "en") {
            m_coveredInEnglish.merge(covered);
        } else {
            // The algorithm needs both ranges sorted, which sets are.
            std::ranges::set_difference(covered, m_coveredInEnglish, std::back_inserter(faults));
        }
        // Taking the list out leaves it empty for the next look. The references are tested,
        // because an object may be gone by now.
        for (const Ref<SceneObject>& object : std::exchange(m_wereOff, {})) {
            if (object) object->SetActive(false);
        }
        return faults;
    }

    // Also used to start afresh after a change of language or when a press has led away. The popup
    // is closed first, so that one opened by a button doesn't stay over the layout.
    void Open() {
        System<PopupController>().ClosePopup();
        ShowLayout(m_path);
        // A scene takes two frames.
        for (int i = 0; i < 2; ++i) m_world.Advance(kMoment);
    }

    // Each button that it has as it opens, once.
    void PressEverything() {
        // References and not pointers, since a press may destroy the buttons that come after it. A
        // destroyed one then tests as false.
        std::vector<Ref<Button>> buttons = Buttons();
        for (size_t i = 0; i < buttons.size(); ++i) {
            if (!buttons[i]) {
                // The last one has led away from here.
                Open();
                // The count goes on in the new list, which relies on the buttons coming in the
                // same order. If the press on button 1 closes the screen, button 2 is gone, the
                // layout is opened again, and button 2 of the new list is pressed. If there are
                // fewer than before, nothing is left to do.
                buttons = Buttons();
                if (i >= buttons.size()) return;
            }
            // Copied before the press, because the button may not outlive it.
            const std::string name = buttons[i]->Object().Name();
            // What a press throws ends up in the log, from where Errors reads it, and the buttons
            // after it still get their turn.
            Guarded(name, [&] { buttons[i]->Click(); });
            m_world.Advance(kFrame);
        }
    }

    std::vector<std::string> Errors() const { return m_log.Texts(Log::Level::Error); }

private:
    static constexpr double kFrame = 0.02;
    // Long enough for a scene to load, too short for a step of the game.
    static constexpr double kMoment = 0.001;

    // Leaves out the buttons that the game had before the layout was opened, as those would be
    // pressed again for every layout.
    std::vector<Ref<Button>> Buttons() const {
        std::vector<Ref<Button>> buttons;
        for (Button* button : m_world.FindAll<Button>()) {
            if (!Contains(m_gamesOwn, button)) buttons.emplace_back(button);
        }
        return buttons;
    }
    // The order of the checks is the order of the list, labels first and screens without a way out
    // last. The test with the planted faults compares the whole list, so moving a check changes
    // what it has to expect.
    std::vector<std::string> Faults() const {
        // Of the size that a text should have.
        constexpr float kSmallestShare = 0.65f;
        // Nine points on a usual phone; a little less is for rounding.
        constexpr float kSmallest = 25.9f;
        std::vector<std::string> faults;
        for (const Label* label : m_world.FindAll<Label>()) {
            const std::string text = label->Object().Name() + ": \"" + label->text + "\"";
            // Shown by the planted label Unknown: its key has no entry, and the label then
            // displays the key itself. It is also inactive in the layout, so it proves that hidden
            // texts are looked at.
            if (!label->key.empty() && !m_texts.Has(label->key)) faults.push_back(text + " has no text");
            // Shrinking to fit is accepted down to a share of 0.65. Letters of size 40 may become
            // 26, but at 25 the text counts as one that doesn't fit, even though it does lie
            // inside.
            const bool fits = label->Layout().Fits() && label->Layout().Shrinkage() >= kSmallestShare;
            if (label->IsActive() && !fits) faults.push_back(text + " doesn't fit");
            const bool isRead = label->IsActive() && !label->Layout().Glyphs().empty() && IsForPlayers();
            if (isRead && LetterSize(*label) < kSmallest) faults.push_back(text + " is too small to read");
        }
        for (const RandomClipPlayer* player : m_world.FindAll<RandomClipPlayer>()) {
            // A player with audioClip Horn and numClips 3 asks for Sounds/Random/Horn_3. The one
            // clip whose number equals the count is looked up, not those below it.
            const std::string clip = "Sounds/Random/" + player->audioClip + "_" + std::to_string(player->numClips);
            if (!System<Resources>().Find<SoundClip>(clip))
                faults.push_back(player->Object().Name() + " lacks " + clip);
        }
        Collect<Button, Toggle, Slider, DropDown, TextInput>(faults);
        CollectTraps(faults);
        return faults;
    }

    // Screens that he can't leave, or that the home doesn't know of.
    void CollectTraps(std::vector<std::string>& faults) const {
        for (const CoversHome* screen : m_world.FindAll<CoversHome>()) {
            // Only those in front of the tabs need a way out of their own.
            const SceneObject& object = screen->Object();
            // A Canvas on the same object is taken as the sign that a screen stands in front. The
            // planted Cage has one and no BackButton below it.
            if (object.Get<Canvas>() && !object.GetBelow<BackButton>())
                faults.push_back(object.Name() + " has no way out");
        }
        for (const BackButton* way : m_world.FindAll<BackButton>()) {
            const SceneObject& object = way->Object();
            // One of these anywhere above the button is enough.
            const bool isKnown = object.GetAbove<CoversHome>() || object.GetAbove<PopupInfo>() ||
                                 object.GetAbove<CelebrationScreen>() || object.GetAbove<RaceOptionsMenu>() ||
                                 object.GetAbove<OnboardingMessage>();
            if (!isKnown) faults.push_back(object.Name() + " leaves a screen without CoversHome");
        }
    }

    // Words longer than those of any language only have to fit.
    bool IsForPlayers() const { return m_texts.Language() != "long" && !m_path.starts_with("Prefabs/Devtools"); }
    // In units.
    static float LetterSize(const Label& label) {
        // Measures how long one local unit upwards is on the screen, so that the scale of the
        // label and of what it stands in counts, then divides by the scale of the canvas to get
        // back to units. Letters of size 40 under a scale of 0.6 come out as 24, which is below
        // kSmallest.
        const Rectangle& around = *label.Object().Get<Rectangle>();
        const float unit = Distance(around.ToScreen({0, 1}), around.ToScreen({})) / Canvas::UnitScale();
        return label.style.fontSize * label.Layout().Shrinkage() * unit;
    }

    // Where the letters of a text stand on the screen.
    static Rect LettersOf(const Label& label) {
        // Of their size, for what is empty around them.
        constexpr float kEdge = 0.2f;
        const Rectangle& around = *label.Object().Get<Rectangle>();
        // Starts inside out, with low at the high corner and high at the low one, so that glyphs
        // within the rectangle pull both to their own bounds. Without glyphs it would stay
        // inverted, which is why CoveredTexts skips such labels.
        Vector2 low = around.LocalRect().High();
        Vector2 high = around.LocalRect().Low();
        for (const TextLayout::Glyph& glyph : label.Layout().Glyphs()) {
            const Vector2 corner = around.LocalRect().Low() + glyph.box.Low();
            low = Min(low, corner);
            high = Max(high, corner + glyph.box.Size());
        }
        // Letters of size 40 that aren't shrunk lose 8 units on each side, so lines that merely
        // come close to each other don't count as covering.
        const float edge = kEdge * label.style.fontSize * label.Layout().Shrinkage();
        return Rect::FromCorners(around.ToScreen(low + Vector2{edge, edge}),
                                 around.ToScreen(high - Vector2{edge, edge}));
    }

    // What of it was off: texts of two such objects take turns.
    const SceneObject* SwitchOf(const Label& label) const {
        // Climbs from the label itself to the nearest object that FaultsOn has switched on, and
        // gives null if there is none. Labels with different answers aren't compared, since they
        // need not be visible together.
        const SceneObject* object = &label.Object();
        while (object && !Contains(m_wereOff, object, &Ref<SceneObject>::Get)) object = object->Parent();
        return object;
    }

    // Texts with the same parent or grandparent that cover each other.
    std::set<std::string> CoveredTexts() const {
        struct Letters {
            const Label* label;
            const SceneObject* owner;
            Rect place;
        };
        std::map<const SceneObject*, std::vector<Letters>> groups;
        for (const Label* label : m_world.FindAll<Label>()) {
            if (label->Layout().Glyphs().empty()) continue;
            const Letters letters{label, SwitchOf(*label), LettersOf(*label)};
            // Each label is entered under its parent and its grandparent, so both siblings and
            // cousins meet. The planted Left and Right meet twice, under Row and under Bad, and
            // yield a line for each.
            const SceneObject* group = label->Object().Parent();
            for (int i = 0; i < 2 && group; ++i, group = group->Parent()) groups[group].push_back(letters);
        }
        // Groups are ordered by address, which differs between runs. The set of texts puts the
        // result in a stable order and drops duplicates.
        std::set<std::string> covered;
        for (const auto& [group, texts] : groups) {
            // Visits each pair in a group once. The label that comes later in the list is named as
            // the one that covers.
            for (auto upper = texts.begin(); upper != texts.end(); ++upper) {
                for (auto lower = texts.begin(); lower != upper; ++lower) {
                    const Rect both = Intersection(upper->place, lower->place);
                    // Places that merely touch have a common width or height of zero and don't
                    // count.
                    if (both.width <= 0 || both.height <= 0 || upper->owner != lower->owner) continue;
                    covered.insert(Format("{0}/{1} covers {2}", group->Name(), upper->label->Object().Name(),
                                          lower->label->Object().Name()));
                }
            }
        }
        return covered;
    }

    // The controls are searched from left to right as they are named in the call, so faults of
    // buttons come before those of toggles.
    template <class... Controls>
    void Collect(std::vector<std::string>& faults) const {
        (CollectOutside(m_world.FindAll<Controls>(), faults), ...);
    }
    template <class Control>
    void CollectOutside(const std::vector<Control*>& controls, std::vector<std::string>& faults) const {
        constexpr float kRounding = 0.5f;
        const Rect safe = m_world.screen.SafeArea();
        for (const Control* control : controls) {
            const SceneObject& object = control->Object();
            // What scrolls can be brought into view, and what covers the screen may cover its edges.
            if (object.GetAbove<ScrollView>()) continue;
            const Rect place = object.Get<Rectangle>()->ScreenRect();
            const bool coversAll = place.width >= m_world.screen.Size().x && place.height >= m_world.screen.Size().y;
            // Half a pixel is forgiven on each side. With a safe area that begins at 40, a control
            // at 39.6 is inside and one at 39.4 is not.
            const bool isInside = place.x > safe.x - kRounding && place.y > safe.y - kRounding &&
                                  place.High().x < safe.High().x + kRounding &&
                                  place.High().y < safe.High().y + kRounding;
            // What waits in the wings comes in by itself.
            const bool isUnseen = place.x >= m_world.screen.Size().x || place.High().x <= 0;
            if (!coversAll && !isInside && !isUnseen)
                faults.push_back(object.Name() + " lies outside of the safe area");
        }
    }

    // Declared first and therefore made first, so it also catches what is logged while the
    // constructor opens the layout.
    const LogCapture m_log;
    World& m_world = World::Current();
    // Refers to the one object that the system holds. Judge swaps its contents, so the language
    // seen through here changes with it.
    const Texts& m_texts = System<Texts>();
    std::string m_path;
    std::vector<Button*> m_gamesOwn;
    // What a look has switched on.
    std::vector<Ref<SceneObject>> m_wereOff;
    // Grows over all looks in English and isn't cleared by Open.
    std::set<std::string> m_coveredInEnglish;
};

// Nearly every line of the layout below plants one fault, and the expected list names them in the
// order in which Faults looks for them.
TEST(Layouts, AreSearchedForFaults) {
    const LogCapture log;
    const SampleGame game;
    System<Resources>().Put("Bad", std::make_shared<const Template>("Bad.xml", R"(
        <Trap name="Bad"><Rectangle anchors="fill"/>
            <Label name="Narrow" size="40 40" text="Much too long" wrap="false"/>
            <Label name="Tiny" size="100 40" text="Shrunk to nothing" wrap="false" overflow="Shrink"/>
            <Label name="Far" size="900 60" text="Seen from afar" scale="0.6 0.6 1"/>
            <Label name="Unknown" size="900 60" key="Nobody.WroteThis" active="false"/>
            <Button name="Outside" anchors="topRight" size="100 100" position="20 0" click="Bad.Spring"/>
            <Rectangle name="Row">
                <Label name="Left" size="150 60" position="-130 0" wrap="false" key="Generic.Driver"/>
                <Label name="Right" size="150 60" key="Generic.Driver" wrap="false"/>
            </Rectangle>
            <Canvas name="Cage"><CoversHome/></Canvas>
            <Button name="Hole" size="100 100"><BackButton/></Button>
        </Trap>)"));
    OpenedLayout opened("Bad");
    // Nothing is said here about Left and Right, whose boxes are 150 wide, stand 130 apart and so
    // overlap by 20: the look is in English, which just sets the baseline.
    EXPECT_THAT(opened.FaultsOn(kScreenSizes[1]),
                testing::ElementsAre(
                    "Narrow: \"Much too long\" doesn't fit", "Tiny: \"Shrunk to nothing\" doesn't fit",
                    "Tiny: \"Shrunk to nothing\" is too small to read", "Far: \"Seen from afar\" is too small to read",
                    "Unknown: \"Nobody.WroteThis\" has no text", "Outside lies outside of the safe area",
                    "Cage has no way out", "Hole leaves a screen without CoversHome"));
    // The trap fails when it is pressed, not when it is looked at, so the log must still be empty.
    EXPECT_THAT(opened.Errors(), testing::IsEmpty());
    SpeakInLongWords();
    // Opened again so that the labels are made with the long words, whose letters now do cover
    // each other.
    opened.Open();
    EXPECT_THAT(opened.FaultsOn(kScreenSizes[1]), testing::Contains("Row/Right covers Left"));
    opened.PressEverything();
    EXPECT_THAT(opened.Errors(), testing::ElementsAre(testing::HasSubstr("The trap has sprung")));
}

// The sample game is loaded once. Each layout gets a process of its own that goes on from there, so that none finds
// what another has left behind, and a crash counts for the one that it happens in.
class EachLayout : public testing::TestWithParam<std::string> {
protected:
    static void SetUpTestSuite() {
        s_game = std::make_unique<Game>();
        ASSERT_THAT(s_game->log.Texts(), testing::IsEmpty());
        Texts& texts = System<Texts>();
        // A copy, because the loop changes the system's own texts. It is put back at the end, so
        // that each layout starts in English.
        const Texts english = texts;
        for (const LanguagePanel::Language& language : LanguagePanel::Languages()) {
            texts.SetLanguage(language.code);
            // English is left out, as Judge looks at it first and on all sizes.
            if (texts.Language() != "en") s_game->languages.push_back(texts);
        }
        SpeakInLongWords();
        s_game->languages.push_back(texts);
        texts = english;
    }
    static void TearDownTestSuite() { s_game.reset(); }

    // Staff read English. Scenes show layouts that are looked at alone, but the home wakes them all.
    static bool IsTranslated(const std::string& path) {
        return path == "Scenes/HQ" || (path.starts_with("Prefabs/") && !path.starts_with("Prefabs/Devtools"));
    }

    // Runs in the child process and doesn't return: it prints the faults and tells by its exit
    // code whether there were any.
    [[noreturn]] static void Judge(const std::string& path) {
        std::vector<std::string> faults;
        OpenedLayout opened(path);
        // Adds the size and the language, as the same fault may show up under several of them.
        const auto lookOn = [&](const ScreenSize& size) {
            for (const std::string& fault : opened.FaultsOn(size))
                faults.push_back(Format("{0} on a {1}, {2}", fault, size.name, System<Texts>().Language()));
        };
        // Comes before the languages, because these looks fill the baseline of covered texts.
        for (const ScreenSize& size : kScreenSizes) lookOn(size);
        if (IsTranslated(path)) {
            for (Texts& language : s_game->languages) {
                // Swapping avoids copying the texts, and the second swap puts both back where they
                // were. The layout is opened in between, so that its labels take their words from
                // the new language.
                std::swap(System<Texts>(), language);
                opened.Open();
                // Lines are as long on a tall phone as on a small one.
                for (const ScreenSize* size : {std::begin(kScreenSizes), std::end(kScreenSizes) - 1}) lookOn(*size);
                std::swap(System<Texts>(), language);
            }
            // The last language may still stand in the labels, so the layout is opened once more
            // before its buttons are pressed.
            opened.Open();
        }
        // Comes after all looks, since buttons may lead elsewhere and change the game. The errors
        // read next include those logged while opening and looking.
        opened.PressEverything();
        for (const std::string& error : opened.Errors()) faults.push_back(error);
        for (const std::string& fault : faults) std::cerr << fault << '\n';
        // Ends the child at once, without destructors or exit handlers, so the game isn't taken
        // down there. Buffers aren't flushed either, but the error stream writes without waiting.
        std::_Exit(faults.empty() ? 0 : 1);
    }

private:
    // The log stands before the game, so that it is already listening while the game loads.
    // SetUpTestSuite then expects it to be empty.
    struct Game {
        LogCapture log;
        SampleGame game;
        // All but English, and words that are longer than any of them.
        std::vector<Texts> languages;
    };
    static inline std::unique_ptr<Game> s_game;
};

TEST_P(EachLayout, LooksWellOnEveryScreenAndWorks) {
    // The empty pattern accepts whatever the child prints; the exit code alone decides.
    EXPECT_EXIT(Judge(GetParam()), testing::ExitedWithCode(0), "") << GetParam();
}

INSTANTIATE_TEST_SUITE_P(All, EachLayout, testing::ValuesIn(AllLayouts()), [](const auto& layout) {
    // Test names may have letters, digits and underscores, so Scenes/HQ becomes Scenes_HQ. Two
    // paths that differ just in other characters would get the same name, which the test library
    // refuses.
    std::string name = layout.param;
    std::ranges::replace_if(name, [](unsigned char c) { return !std::isalnum(c); }, '_');
    return name;
});

// One rule for what a layout may set.
TEST(Layouts, SetMembersInCamelCase) {
    // Captures the part after the last dot of an attribute's name: from Label.fontSize="40" it
    // takes fontSize, and the part before the dot isn't judged. It works on raw text, so anything
    // that looks like an attribute counts, also inside a comment.
    const std::regex attribute(R"re(\s(?:[^\s="'<>]*\.)?([^\s="'<>.]+)\s*=\s*["'])re");
    const std::regex camelCase("[a-z][A-Za-z0-9]*");
    for (const std::string& path : AllLayouts()) {
        std::stringstream text;
        text << std::ifstream(TORVANE_SOURCE_DIR "/content/" + path + ".xml").rdbuf();
        const std::string layout = text.str();
        // The iterator points into the string, which therefore has to be a variable that outlives
        // the loop.
        for (std::sregex_iterator found(layout.begin(), layout.end(), attribute), end; found != end; ++found) {
            EXPECT_TRUE(std::regex_match(found->str(1), camelCase)) << path << ": " << found->str(1);
        }
    }
}

} // namespace
} // namespace torvane
