#pragma once
#include "engine/platform/SoundOutput.h"

#include <condition_variable>
#include <map>
#include <mutex>
#include <thread>
#include <vector>

struct Mix_Chunk;

namespace torvane {

// Plays on the opened sound device, and closes it. Clips are decoded beside the game, because a minute of music takes a
// tenth of a second; a sound begins when its clip is ready.
class Mixer : public SoundOutput {
public:
    Mixer();
    ~Mixer() override;

    int Play(const std::shared_ptr<const SoundClip>& clip, float volume, bool loop) override;
    void SetVolume(int voice, float volume) override;
    void Stop(int voice) override;
    void SetPaused(bool isPaused) override;

private:
    using Clip = std::shared_ptr<const SoundClip>;
    struct Voice {
        int id = 0;
        Clip clip;
        float volume = 0;
        bool loop = false;
    };
    struct Free {
        void operator()(Mix_Chunk* chunk) const;
    };
    using Samples = std::unique_ptr<Mix_Chunk, Free>;

    static Samples Decode(const SoundClip& clip);
    void DecodeWaiting(const std::stop_token& stop);
    void Start(const Voice& voice, Mix_Chunk* samples);
    // Lets go of clips that have ended, and of the samples of those that nobody holds any more.
    void Tidy();
    int ChannelOf(int voice) const;

    // For everything below, which the decoding thread shares.
    std::mutex m_mutex;
    std::condition_variable_any m_hasWork;
    std::vector<Voice> m_waiting;
    // What each of the device's channels played last.
    std::vector<Voice> m_channels;
    std::map<std::weak_ptr<const SoundClip>, Samples, std::owner_less<>> m_samples;
    int m_lastVoice = 0;
    bool m_isPaused = false;
    std::jthread m_decoder;
};

} // namespace torvane
