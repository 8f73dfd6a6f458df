/*
 * Plays the game in the languages other than English and gathers what is wrong with the texts on
 * the way. Reader is a system of the world: once a test has asked for it, it looks at the labels
 * at the end of frames and collects faults, which must be empty after the tour. It compares with
 * the language spoken when it is made, so it has to be asked for after that language is in use.
 * The last part changes the language again and again, and checks which choice is left after a
 * restart.
 */
#include "app/preview/NewPlayer.h"
#include "app/tests/RankedRacesFixture.h"
#include "core/events/EventService.h"
#include "core/scenes/ChangeScene.h"
#include "engine/base/JsonValue.h"
#include "engine/base/Utf8.h"
#include "engine/platform/Settings.h"
#include "engine/scene/ContentSource.h"
#include "engine/ui/Label.h"
#include "engine/ui/UserInterface.h"
#include "events/rules/EventRequests.h"
#include "player/progress/LevelMilestones.h"
#include "race/model/RaceModel.h"
#include "ui/common/OnboardingGuide.h"
#include "ui/shell/LanguagePanel.h"

#include <set>

namespace torvane {
namespace {

// Reads what the screen shows, twice a second.
class Reader : public WorldSystem {
public:
    // Gathers the English texts that would give away a missing translation. A text that the spoken
    // language has in the same form is taken out: if a word is "Box" in both, seeing "Box" proves
    // nothing. This is done after all files are read, since a translation may equal an English
    // text from another file.
    Reader() {
        constexpr const char* kTables[] = {".json"};
        const auto files = OpenContent();
        std::set<std::string> spoken;
        for (const std::string& path : files->List("Texts/en", kTables)) {
            for (const auto& [key, text] : JsonValue::Parse(files->Read(path, kTables).value()).AsObject()) {
                if (!text.IsObject()) m_english.insert(text.AsText());
                spoken.insert(m_texts.Get(key));
            }
        }
        std::erase_if(m_english, [&](const std::string& text) { return spoken.contains(text); });
    }

    void EndFrame() override {
        constexpr double kEvery = 0.5;
        const World& world = World::Current();
        // Goes by unscaled time, so that a slowed or halted game is still read. After a look at
        // 10.0 the next one comes with the first frame from 10.5 on.
        if (world.clock.UnscaledTime() < m_lastLook + kEvery) return;
        m_lastLook = world.clock.UnscaledTime();
        // Arranged and drawn first, so that the layouts read below belong to the texts and sizes
        // of this moment.
        System<UserInterface>().ArrangeAll();
        System<UserInterface>().Draw();
        for (const Label* label : world.FindAll<Label>()) Read(*label);
    }

    // A set, because the same label is read again at each look and its fault should be listed
    // once.
    std::set<std::string> faults;

private:
    void Read(const Label& label) {
        // A little less than 26 is for rounding.
        constexpr float kSmallest = 25.9f;
        const std::string text = label.Object().Name() + ": " + label.text;
        const TextLayout& layout = label.Layout();
        // Other teams may have longer names than there is room.
        if (!layout.Fits() && label.style.overflow != TextStyle::Overflow::Ellipsis)
            faults.insert(text + " is cut off");
        // The size that counts is the one after shrinking: 32 shrunk to 0.8 gives 25.6 and is a
        // fault, while 0.85 gives 27.2 and passes.
        if (layout.Shrinkage() * label.style.fontSize < kSmallest) faults.insert(text + " is too small");
        // Compares the whole text of the label, so an English word within a longer text isn't
        // noticed here.
        if (m_english.contains(label.text)) faults.insert(text + " is English");
        const FontChain& font = System<Fonts>().Chain(label.style.font);
        // DecodeUtf8 moves the position on by one letter, which is why the loop has no step of its
        // own.
        for (size_t at = 0; at < layout.PlainText().size();) {
            constexpr uint32_t kPicture = 0xFFFC;
            const uint32_t letter = DecodeUtf8(layout.PlainText(), at);
            // Blanks and control characters need no glyph, and U+FFFC stands in Unicode for an
            // embedded object. Any other letter must be in the font that the chain picks for it.
            if (letter > ' ' && letter != kPicture && !font.Find(letter).Has(letter))
                faults.insert(text + " has a box");
        }
    }

    const Texts& m_texts = System<Texts>();
    std::set<std::string> m_english;
    double m_lastLook = 0;
};

// GoogleTest calls this while it registers the tests, before there is a fixture, so it makes a
// world and content of its own. The codes are copied into strings, as that world ends with the
// function.
std::vector<std::string> OtherLanguages() {
    const World world;
    UseContent(OpenContent());
    std::vector<std::string> languages;
    for (const LanguagePanel::Language& language : LanguagePanel::Languages()) {
        if (language.code != std::string("en")) languages.emplace_back(language.code);
    }
    return languages;
}

// A new player whose device speaks that language.
class FirstHour : public testing::TestWithParam<std::string> {
protected:
    // Must stay the first member: the reference below is bound to its world.
    Program program{{.size = {540, 1170}, .language = GetParam()}};
    World& world = program.world;
    NewPlayer taps;
};

TEST_P(FirstHour, IsInTheDevicesLanguage) {
    taps.WaitUntil([this] { return world.scenes.IsLoaded("Boot"); }, "the start");
    EXPECT_EQ(System<Texts>().Language(), GetParam()) << "from the first line on";
    // First asked for here, when the start has set the language, and before the tutorial, so that
    // its texts are read too.
    Reader& reader = System<Reader>();
    taps.FollowTo(TutorialState::DONE);
    world.AdvanceFor(2);
    // Closes what the tutorial may have left open, so that it doesn't cover the tabs.
    System<PopupController>().ClosePopup();
    for (const char* tab : {"Shop", "Facilities", "Workshop", "Leaderboard", "HQ"}) {
        taps.Reach(std::string("BottomPanel/") + tab);
        world.AdvanceFor(2);
    }
    taps.Reach("PlayButton");
    taps.Reach("Highest/Race");
    StartPlayedRace(taps);
    EndPlayedRace(taps, true);
    for (const char* control : {"TeamTab", "StrategyTab", "GoToRewards", "Rewards/Next"}) taps.Reach(control);
    world.AdvanceFor(5);
    EXPECT_THAT(reader.faults, testing::IsEmpty());
}

INSTANTIATE_TEST_SUITE_P(All, FirstHour, testing::ValuesIn(OtherLanguages()),
                         [](const auto& language) { return language.param.substr(0, 2); });

// Its races are long, and a result is compared with the one before.
class FirstEvent : public HomeTest, public testing::WithParamInterface<std::string> {
protected:
    FirstEvent() : HomeTest({.isBeginner = true, .language = GetParam()}) {}

    void Race(int place) {
        EventService::Raise(OnTodayWanted{});
        Press("EventButton");
        Press("EventPanel/Race1");
        Press("SkipPractice", 90);
        Press("ChooseTyres", 60);
        Press("Left/Intermediate", 30);
        Press("StartRace");
        // Called again and again by the wait: each time it closes the guide's message first, so
        // that none can hold up the way to the race.
        const auto isRacing = [] {
            System<OnboardingGuide>().CloseMessage();
            return System<RaceModel>().phase == RacingState::RACE;
        };
        WaitUntil(isRacing, "the race", 60);
        EndPlayedRaceAt(*this, place);
        Press("GoToRewards", 60);
        AwaitHome();
    }
};

TEST_P(FirstEvent, IsReadWhole) {
    const int32_t level = System<LevelMilestones>().GetRacingEventUnlockPlayerLevelFromMilestone();
    // Written into the record by hand instead of being played for: a level of 8 becomes "Level 8".
    // The save and the two seconds after it come before the restart, which has to find it.
    Player().Part<CareerMemory>().ReachedMilestones.push_back(Format("Level {0}", level));
    Player().RequestSaveUser();
    world.AdvanceFor(2);
    // The game begins on a Monday, and the event runs at the weekend.
    BeginAnew(true, std::chrono::days{5});
    // Asked for after the restart, so that one reader sees both races and the first result is
    // still in its faults at the end.
    Reader& reader = System<Reader>();
    Race(9);
    Race(1);
    EXPECT_THAT(reader.faults, testing::IsEmpty());
}

INSTANTIATE_TEST_SUITE_P(All, FirstEvent, testing::ValuesIn(OtherLanguages()),
                         [](const auto& language) { return language.param.substr(0, 2); });

// He changes it all the time, while saves fail and the program ends at any moment.
class ChosenLanguage : public HomeTest {
protected:
    static std::string Spoken() { return System<Texts>().Language(); }
    // The languages are pressed in turn before the panel is closed, so the last one is the choice
    // that counts.
    void Choose(const std::vector<std::string>& languages) {
        Press("OptionsButton");
        Press("Language");
        for (const std::string& language : languages) Press("Languages/" + language);
        Press("CloseLanguages");
    }
};

TEST_F(ChosenLanguage, IsSpokenFromTheFirstLineOnOnceItIsSaved) {
    Choose({"fr", "de"});
    // The game restarts by itself after the choice. The wait for the loading comes first, so that
    // the second wait is about the new start.
    WaitUntil([] { return System<ChangeScene>().IsLoading(); }, "the restart", 30);
    WaitUntil([this] { return world.scenes.IsLoaded("Boot"); }, "the start");
    EXPECT_EQ(Spoken(), "de");
    AwaitHome();
    EXPECT_EQ(Spoken(), "de");

    const std::vector<LanguagePanel::Language> languages = LanguagePanel::Languages();
    Random random(31);
    std::string saved = "de";
    for (int i = 0; i < 8; ++i) {
        const std::string chosen = random.Pick(languages).code;
        const bool isLost = random.Range(0, 2) == 0;
        constexpr int kOutOfReach = 1000;
        // So many failures that trying again can't save the choice within this round either.
        if (isLost) Faults().failures = kOutOfReach;
        Choose({random.Pick(languages).code, chosen});
        // A pause of up to five seconds, so that the program ends at different moments after the
        // choice.
        world.AdvanceFor(random.Range(0.0f, 5.0f));
        if (!isLost) {
            // Where the save should succeed, the restart waits for it, and only then does the
            // expected language change. If "de" is saved and a choice of "fr" is lost, the next
            // start must speak "de".
            WaitUntil([&] { return System<Settings>().GetString("gameLanguage") == chosen; }, "the save", 30);
            saved = chosen;
        }
        BeginAnew();
        EXPECT_EQ(Spoken(), saved) << i;
    }
}

} // namespace
} // namespace torvane
