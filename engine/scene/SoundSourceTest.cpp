/*
 * Takes one SoundSource through a missing clip, two sounds at once, muting, the clip's end and
 * looping, with an output that only records volumes and a clock moved by hand. The steps build on
 * each other, so their order matters.
 */
#include "engine/platform/SoundOutput.h"
#include "engine/scene/SoundSource.h"
#include "engine/scene/World.h"

#include <gmock/gmock.h>

namespace torvane {
namespace {

// Notes how loud things get.
struct NotedOutput : SoundOutput {
    int Play(const std::shared_ptr<const SoundClip>&, float volume, bool) override {
        volumes.push_back(volume);
        // The id is the voice's index in volumes, so SetVolume overwrites what Play noted.
        return static_cast<int>(volumes.size()) - 1;
    }
    void SetVolume(int voice, float volume) override { volumes[static_cast<size_t>(voice)] = volume; }
    std::vector<float> volumes;
};

TEST(SoundSource, PlaysForAsLongAsItsClipIs) {
    World world;
    auto& output = static_cast<NotedOutput&>(world.Provide<SoundOutput>(std::make_shared<NotedOutput>()));
    auto& source = world.scenes.Active().Create("horn").Add<SoundSource>();
    source.Play();
    EXPECT_FALSE(source.IsPlaying()) << "a missing clip is silent";

    const auto clip = std::make_shared<SoundClip>();
    clip->seconds = 1;
    source.clip = clip;
    source.volume = 0.5f;
    source.Play();
    source.PlayOnce(clip, 0.5f);
    // The main voice has a share of 1, giving 0.5; the other gets 0.5 * 0.5 = 0.25.
    EXPECT_THAT(output.volumes, testing::ElementsAre(0.5f, 0.25f));
    source.SetMuted(true);
    world.AdvanceFor(0.9, 0.1);
    EXPECT_TRUE(source.IsPlaying());
    EXPECT_THAT(output.volumes, testing::ElementsAre(0, 0));
    // Now 0.9 + 0.2 = 1.1 seconds have passed, more than the clip's 1.
    world.AdvanceFor(0.2, 0.1);
    EXPECT_FALSE(source.IsPlaying());

    source.loop = true;
    source.Play();
    world.AdvanceFor(5, 0.1);
    EXPECT_TRUE(source.IsPlaying());
}

} // namespace
} // namespace torvane
