/*
 * Tests the players of sounds and music against an output that writes down voices instead of
 * sounding them. The fixture puts clips into Resources under the names that the players load, and
 * hands the output to the world. A test then calls the players, moves the world's time on and
 * compares what is heard.
 */
#include "core/audio/MusicManager.h"
#include "core/audio/RandomClipPlayer.h"
#include "core/audio/SoundManager.h"
#include "core/services/PlayerStatus.h"
#include "engine/platform/Settings.h"
#include "engine/platform/SoundOutput.h"
#include "engine/scene/Resources.h"

#include <gmock/gmock.h>
#include <set>

namespace torvane {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

// Hears what plays: "name volume" by voice.
struct Ears : SoundOutput {
    int Play(const std::shared_ptr<const SoundClip>& clip, float volume, bool) override {
        // Numbers count up from 1 and aren't used again, so the map's order is the order in which
        // sounds began.
        playing[++last] = {clip->path, volume};
        return last;
    }
    void SetVolume(int voice, float volume) override { playing[voice].second = volume; }
    void Stop(int voice) override { playing.erase(voice); }
    std::vector<std::string> Heard() const {
        std::vector<std::string> names;
        for (const auto& [voice, sound] : playing) {
            // A voice at volume 0 is still playing; this tells a muted sound from a stopped one.
            if (sound.second > 0) names.push_back(sound.first);
        }
        return names;
    }
    std::map<int, std::pair<std::string, float>> playing;
    int last = 0;
};

class Audio : public testing::Test {
protected:
    Audio() {
        for (const char* name : {"Win", "Cash", "LoadingScreen", "Music/Qualif", "Music/HQ_ambiant"}) {
            auto clip = std::make_shared<SoundClip>();
            // The path lacks the "Sounds/" of the resource's name, so "Sounds/Music/Qualif" is
            // heard as "Music/Qualif".
            clip->path = name;
            clip->seconds = 1;
            System<Resources>().Put<SoundClip>("Sounds/" + clip->path, clip);
        }
        world.Provide<SoundOutput>(ears);
    }

    // Googletest builds a fixture for each test, so world and ears start afresh.
    World world;
    std::shared_ptr<Ears> ears = std::make_shared<Ears>();
};

TEST_F(Audio, EffectsOverlapAndEnd) {
    SoundManager& sounds = System<SoundManager>();
    sounds.PlaySound("Win", 0.5f);
    sounds.PlaySound("Cash", 1, true);
    // No such clip exists, so this call adds neither a voice nor a source: three calls, two
    // sources.
    sounds.PlaySound("Nowhere", 1);
    EXPECT_THAT(ears->Heard(), ElementsAre("Win", "Cash"));
    EXPECT_EQ(sounds.Object().GetAll<SoundSource>().size(), 2u);
    // Win lasts one second and has ended by now, while Cash repeats.
    world.AdvanceFor(1.5);
    sounds.PlaySound("Win", 1);
    EXPECT_EQ(sounds.Object().GetAll<SoundSource>().size(), 2u) << "the main source was free again";
    sounds.StopSound("Cash");
    world.AdvanceFor(0.1);
    // The stopped extra source went in OnFrame; the main one stays.
    EXPECT_EQ(sounds.Object().GetAll<SoundSource>().size(), 1u);
}

TEST_F(Audio, TheSwitchLastsAndTemporaryMutingDoesnt) {
    System<Settings>().SetInt("SoundOn", 0);
    SoundManager& sounds = System<SoundManager>();
    sounds.PlaySound("Win", 1);
    sounds.PlaySound("Cash", 1);
    EXPECT_THAT(ears->Heard(), IsEmpty());
    // True means that sound is on. Both effects have been playing silently and are now heard,
    // without a new call.
    sounds.MuteSound(true);
    world.Advance(0.02);
    EXPECT_THAT(ears->Heard(), ElementsAre("Win", "Cash"));
    sounds.MuteTemporary();
    EXPECT_EQ(System<Settings>().GetInt("SoundOn"), 1);
    sounds.UnmuteTemporary();
    world.Advance(0.02);
    EXPECT_EQ(ears->Heard().size(), 2u);
}

TEST_F(Audio, ControlsSoundInVariants) {
    std::set<std::string> heard;
    for (const char* name : {"Random/Tick_1", "Random/Tick_2", "Random/Tick_3"}) {
        auto clip = std::make_shared<SoundClip>();
        clip->path = name;
        // Shorter than the 0.1 seconds between two rounds, so the last voice heard is the one just
        // begun.
        clip->seconds = 0.01f;
        System<Resources>().Put<SoundClip>("Sounds/" + clip->path, clip);
    }
    SceneObject& control = world.scenes.Active().Create("Control");
    auto& player = control.Add<RandomClipPlayer>();
    player.audioClip = "Tick";
    // With even chances, 40 draws miss one of three clips less than once in a million runs.
    for (int i = 0; i < 40; ++i) {
        player.OnDoSomeThing();
        heard.insert(ears->Heard().back());
        world.AdvanceFor(0.1);
    }
    EXPECT_EQ(heard.size(), 3u);

    player.loop = true;
    // Clips count from 0 here and from 1 in their names, so this is Tick_2.
    player.PlaySound(1);
    EXPECT_THAT(ears->Heard(), testing::Contains("Random/Tick_2"));
    control.SetActive(false);
    EXPECT_THAT(ears->Heard(), testing::Not(testing::Contains("Random/Tick_2")));
}

TEST_F(Audio, TheWayIntoARaceChangesTheMusic) {
    MusicManager& music = System<MusicManager>();
    SoundManager& sounds = System<SoundManager>();
    music.PlaySoundLoop("HQ_ambiant", 0.015f);
    EXPECT_EQ(music.PlayedMusic(), "HQ_ambiant");
    // A state this early leaves out the loading sound, so nothing is heard until the music starts
    // after two seconds.
    System<PlayerStatus>().tutorialState = TutorialState::FIRSTRACE_MANAGER_PRESENTATION_1;
    sounds.PlaySoundLoadingScreen();
    EXPECT_THAT(ears->Heard(), IsEmpty());
    EXPECT_EQ(music.PlayedMusic(), "");
    world.AdvanceFor(2.1);
    EXPECT_THAT(ears->Heard(), ElementsAre("Music/Qualif"));
}

} // namespace
} // namespace torvane
