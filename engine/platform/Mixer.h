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
// tenth of a second; a sound begins when its clip is ready. Two minutes take 20 MB, so long ones are only there while
// they are heard: a loop that is silent waits, and begins anew.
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

        bool IsHeard() const { return volume > 0 || !loop; }
    };
    struct Free {
        void operator()(Mix_Chunk* chunk) const;
    };
    using Samples = std::unique_ptr<Mix_Chunk, Free>;

    static Samples Decode(const SoundClip& clip);
    std::vector<Voice>::const_iterator NextHeard() const;
    void DecodeWaiting(const std::stop_token& stop);
    void Start(const Voice& voice, Mix_Chunk* samples);
    // Lets go of clips that have ended, and of the samples that nobody will soon play again.
    void Tidy();
    int ChannelOf(int voice) const;

    // For everything below, which the decoding thread shares.
    std::mutex m_mutex;
    std::condition_variable_any m_hasWork;
    // For their samples, or until they can be heard.
    std::vector<Voice> m_waiting;
    // What each of the device's channels played last.
    std::vector<Voice> m_channels;
    std::map<std::weak_ptr<const SoundClip>, Samples, std::owner_less<>> m_samples;
    int m_lastVoice = 0;
    bool m_isPaused = false;
    std::jthread m_decoder;
};

} // namespace torvane
