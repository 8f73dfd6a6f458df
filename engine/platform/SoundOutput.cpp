#include "engine/platform/SoundOutput.h"

#include "engine/base/Log.h"

#include <SDL.h>
#include <SDL_mixer.h>
#include <unordered_map>

namespace torvane {
namespace {

class Mixer : public SoundOutput {
public:
    ~Mixer() override {
        Mix_HaltChannel(-1);
        m_chunks.clear();
        Mix_CloseAudio();
        SDL_QuitSubSystem(SDL_INIT_AUDIO);
    }

    // A voice is a channel and the number of its sound, so that a late Stop doesn't end the channel's next sound.
    int Play(const SoundClip& clip, float volume, bool loop) override {
        Mix_Chunk* chunk = Load(clip);
        if (!chunk) return 0;
        int channel = Mix_PlayChannel(-1, chunk, loop ? -1 : 0);
        if (channel < 0) {
            Mix_AllocateChannels(Mix_AllocateChannels(-1) * 2);
            channel = Mix_PlayChannel(-1, chunk, loop ? -1 : 0);
        }
        const int voice = ++m_lastVoice;
        m_voices[channel] = voice;
        Mix_Volume(channel, ToLevel(volume));
        return voice;
    }
    void SetVolume(int voice, float volume) override {
        if (const int channel = ChannelOf(voice); channel >= 0) Mix_Volume(channel, ToLevel(volume));
    }
    void Stop(int voice) override {
        if (const int channel = ChannelOf(voice); channel >= 0) Mix_HaltChannel(channel);
    }

private:
    struct Free {
        void operator()(Mix_Chunk* chunk) const { Mix_FreeChunk(chunk); }
    };

    static int ToLevel(float volume) { return static_cast<int>(volume * MIX_MAX_VOLUME); }

    int ChannelOf(int voice) const {
        for (const auto& [channel, playing] : m_voices) {
            if (playing == voice) return channel;
        }
        return -1;
    }
    Mix_Chunk* Load(const SoundClip& clip) {
        auto& chunk = m_chunks[clip.path];
        if (!chunk) {
            SDL_RWops* file = SDL_RWFromConstMem(clip.bytes.data(), static_cast<int>(clip.bytes.size()));
            chunk.reset(Mix_LoadWAV_RW(file, 1));
            if (!chunk) Log::Warning("The sound " + clip.path + " can't be played: " + SDL_GetError());
        }
        return chunk.get();
    }

    std::unordered_map<std::string, std::unique_ptr<Mix_Chunk, Free>> m_chunks;
    std::unordered_map<int, int> m_voices;
    int m_lastVoice = 0;
};

} // namespace

std::unique_ptr<SoundOutput> OpenSoundOutput() {
    if (SDL_InitSubSystem(SDL_INIT_AUDIO) == 0) {
        if (Mix_OpenAudio(44100, MIX_DEFAULT_FORMAT, 2, 1024) == 0) {
            Mix_AllocateChannels(32);
            return std::make_unique<Mixer>();
        }
        SDL_QuitSubSystem(SDL_INIT_AUDIO);
    }
    return std::make_unique<SoundOutput>();
}

} // namespace torvane
