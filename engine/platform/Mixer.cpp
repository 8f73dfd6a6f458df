/*
 * Plays voices on the channels of SDL_mixer. Play starts a voice at once when its clip's samples
 * are there; otherwise the voice waits, and the decoding thread starts it. SetVolume sends a loop
 * that falls silent back to the waiting ones. One mutex guards all of this, and Start, Tidy,
 * ChannelOf and NextHeard count on the caller to hold it.
 */
#include "engine/platform/Mixer.h"

#include "engine/base/Contains.h"
#include "engine/base/Log.h"

#include <SDL.h>
#include <SDL_mixer.h>
#include <algorithm>
#include <cmath>

namespace torvane {
namespace {

// Quiet music stays audible on a phone, and loud sounds hardly change.
int ToLevel(float volume) {
    // A volume of 0.1 becomes level 32 of 128 instead of 13, and 0.9 becomes 120 instead of 115.
    constexpr float kCurve = 0.6f;
    return static_cast<int>(std::lround(std::pow(std::clamp(volume, 0.0f, 1.0f), kCurve) * MIX_MAX_VOLUME));
}

} // namespace

void Mixer::Free::operator()(Mix_Chunk* chunk) const { Mix_FreeChunk(chunk); }

Mixer::Mixer() {
    constexpr int kUsualChannels = 32;
    m_channels.resize(static_cast<size_t>(Mix_AllocateChannels(kUsualChannels)));
    m_decoder = std::jthread([this](const std::stop_token& stop) { DecodeWaiting(stop); });
}

Mixer::~Mixer() {
    // The thread uses the samples and the channels, so it has to end before either goes.
    m_decoder.request_stop();
    m_decoder.join();
    Mix_HaltChannel(-1);
    m_samples.clear();
    Mix_CloseAudio();
    SDL_QuitSubSystem(SDL_INIT_AUDIO);
}

int Mixer::Play(const Clip& clip, float volume, bool loop) {
    const std::lock_guard lock(m_mutex);
    Tidy();
    // Numbers begin at 1, as 0 marks an empty channel.
    const Voice voice{++m_lastVoice, clip, volume, loop};
    if (const auto ready = m_samples.find(clip); ready != m_samples.end() && voice.IsHeard()) {
        Start(voice, ready->second.get());
    } else {
        m_waiting.push_back(voice);
        m_hasWork.notify_one();
    }
    return voice.id;
}

void Mixer::SetVolume(int voice, float volume) {
    const std::lock_guard lock(m_mutex);
    if (const int channel = ChannelOf(voice); channel >= 0) {
        Voice& playing = m_channels[static_cast<size_t>(channel)];
        playing.volume = volume;
        if (playing.IsHeard()) return void(Mix_Volume(channel, ToLevel(volume)));
        // Copied before the channel is halted, because Tidy empties the entry that this refers to.
        // The voice keeps its number, so the caller can make it heard again.
        m_waiting.push_back(playing);
        Mix_HaltChannel(channel);
        return Tidy();
    }
    for (Voice& waiting : m_waiting) {
        if (waiting.id == voice) waiting.volume = volume;
    }
    m_hasWork.notify_one();
}

void Mixer::Stop(int voice) {
    const std::lock_guard lock(m_mutex);
    if (const int channel = ChannelOf(voice); channel >= 0) Mix_HaltChannel(channel);
    std::erase_if(m_waiting, [&](const Voice& waiting) { return waiting.id == voice; });
    Tidy();
}

void Mixer::SetPaused(bool isPaused) {
    const std::lock_guard lock(m_mutex);
    m_isPaused = isPaused;
    isPaused ? Mix_Pause(-1) : Mix_Resume(-1);
}

std::vector<Mixer::Voice>::const_iterator Mixer::NextHeard() const {
    return std::ranges::find_if(m_waiting, &Voice::IsHeard);
}

void Mixer::DecodeWaiting(const std::stop_token& stop) {
    std::unique_lock lock(m_mutex);
    // The wait also ends on a stop, even with voices left to start, so that is asked separately.
    while (m_hasWork.wait(lock, stop, [this] { return NextHeard() != m_waiting.end(); }) && !stop.stop_requested()) {
        const Clip clip = NextHeard()->clip;
        if (!m_samples.contains(clip)) {
            // The game can go on playing and stopping sounds meanwhile. The copied pointer keeps
            // the clip alive, and the waiting voices are looked through afresh afterwards.
            lock.unlock();
            Samples samples = Decode(*clip);
            lock.lock();
            // A clip that can't be decoded is stored as null, so it isn't tried again as long as
            // it lives.
            m_samples[clip] = std::move(samples);
        }
        std::erase_if(m_waiting, [&](const Voice& voice) {
            if (voice.clip != clip || !voice.IsHeard()) return false;
            Start(voice, m_samples[clip].get());
            return true;
        });
        Tidy();
    }
    // The last error of this thread.
    SDL_TLSCleanup();
}

Mixer::Samples Mixer::Decode(const SoundClip& clip) {
    SDL_RWops* file = SDL_RWFromConstMem(clip.bytes.data(), static_cast<int>(clip.bytes.size()));
    Samples samples(Mix_LoadWAV_RW(file, 0));
    if (!samples) Log::Warning("The sound " + clip.path + " can't be played: " + SDL_GetError());
    // SDL_mixer forgets to close what it can't read.
    SDL_RWclose(file);
    return samples;
}

void Mixer::Start(const Voice& voice, Mix_Chunk* samples) {
    if (!samples) return;
    int channel = Mix_GroupAvailable(-1);
    if (channel < 0) {
        // All are busy, so their number doubles and the first new one is taken: of 32 channels
        // that become 64, number 32.
        channel = static_cast<int>(m_channels.size());
        m_channels.resize(static_cast<size_t>(Mix_AllocateChannels(2 * channel)));
    }
    // Before the first sample.
    Mix_Volume(channel, ToLevel(voice.volume));
    Mix_PlayChannel(channel, samples, voice.loop ? -1 : 0);
    if (m_isPaused) Mix_Pause(channel);
    // This copy also holds the clip, which keeps its samples from being tidied away while they
    // play.
    m_channels[static_cast<size_t>(channel)] = voice;
}

void Mixer::Tidy() {
    // The channels come first: an ended voice must let go of its clip before the samples are
    // judged.
    for (size_t channel = 0; channel < m_channels.size(); ++channel) {
        if (!Mix_Playing(static_cast<int>(channel))) m_channels[channel] = {};
    }
    std::erase_if(m_samples, [this](const auto& each) {
        // In bytes, about 25 seconds of sound where two minutes take 20 MB.
        constexpr uint32_t kLong = 4 << 20;
        const Clip clip = each.first.lock();
        const bool isLong = each.second && each.second->alen > kLong;
        return !clip || (isLong && !Contains(m_channels, clip, &Voice::clip));
    });
}

// The number of a sound that has ended isn't found any more, so a late Stop doesn't end the channel's next one.
int Mixer::ChannelOf(int voice) const {
    const auto found = std::ranges::find(m_channels, voice, &Voice::id);
    return found == m_channels.end() ? -1 : static_cast<int>(found - m_channels.begin());
}

} // namespace torvane
