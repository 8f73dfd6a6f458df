/*
 * Plays through the real mixer on a device without sound and counts the busy channels. Decoding
 * runs on its own thread, so counts are waited for.
 */
#include "engine/base/Log.h"
#include "engine/platform/SoundOutput.h"

#include <SDL.h>
#include <SDL_mixer.h>
#include <gmock/gmock.h>
#include <thread>

namespace torvane {
namespace {

// The count of sounds on the device, once it is as expected or a while has gone by.
int CountPlaying(int expected) {
    // Gives up after about five seconds.
    for (int i = 0; i < 1000 && Mix_Playing(-1) != expected; ++i) {
        std::this_thread::sleep_for(std::chrono::milliseconds(5));
    }
    return Mix_Playing(-1);
}

// A wave file of a twentieth of a second.
std::shared_ptr<SoundClip> Silence() {
    // The length is given because the text contains zeros, which would otherwise end it.
    const std::string header(
        "RIFF\x24\x10\0\0WAVEfmt \x10\0\0\0\1\0\1\0\x44\xAC\0\0\x88\x58\1\0\2\0\x10\0data\0\x10\0\0", 44);
    auto clip = std::make_shared<SoundClip>();
    clip->path = "Silence";
    clip->bytes = header + std::string(4096, '\0');
    return clip;
}

TEST(Mixer, PlaysAsManySoundsAsAreWanted) {
    LogCapture log;
    // Overrides the environment too, so the test needs no sound card.
    SDL_SetHintWithPriority(SDL_HINT_AUDIODRIVER, "dummy", SDL_HINT_OVERRIDE);
    std::unique_ptr<SoundOutput> output = OpenSoundOutput();
    const auto broken = std::make_shared<SoundClip>();
    broken->path = "Noise";
    broken->bytes = "noise";
    output->Play(broken, 1, true);

    const auto clip = Silence();
    // More than the 32 channels that the mixer begins with, so it has to add some.
    constexpr int kVoices = 40;
    int voice = 0;
    for (int i = 0; i < kVoices; ++i) voice = output->Play(clip, 1, true);
    EXPECT_EQ(CountPlaying(kVoices), kVoices);
    output->Stop(voice);
    output->Play(clip, 1, false);
    EXPECT_EQ(CountPlaying(kVoices - 1), kVoices - 1) << "one was stopped, one has ended by itself";
    output->Play(clip, 1, true);
    // This voice has already ended; a loop that took over its channel has to play on.
    output->Stop(voice);
    EXPECT_EQ(CountPlaying(kVoices), kVoices) << "a stopped voice stays apart from its channel's next one";
    const int silent = output->Play(clip, 0, true);
    EXPECT_EQ(CountPlaying(kVoices), kVoices) << "nobody hears it";
    output->SetVolume(silent, 1);
    EXPECT_EQ(CountPlaying(kVoices + 1), kVoices + 1);
    output->SetVolume(silent, 0);
    EXPECT_EQ(CountPlaying(kVoices), kVoices);

    // Ends the decoding thread before the log is read. The broken clip is reported just once.
    output.reset();
    EXPECT_THAT(log.Texts(), testing::ElementsAre(testing::StartsWith("The sound Noise can't be played")));
}

} // namespace
} // namespace torvane
