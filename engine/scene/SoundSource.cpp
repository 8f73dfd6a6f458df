/*
 * Plays sounds through the world's SoundOutput and tells by the clock alone when each is over.
 * Begin starts a voice and notes its end, OnFrame passes changed volumes on and forgets short
 * sounds that are over, and Stop silences everything. PlayOnce leaves the other voices alone,
 * while Play stops them all first.
 */
#include "engine/scene/SoundSource.h"

#include "engine/platform/SoundOutput.h"
#include "engine/scene/ComponentClass.h"

#include <limits>

namespace torvane {

COMPONENT(SoundSource)

namespace {

SoundOutput& Output() { return System<SoundOutput>(); }
// Sounds don't slow down with the game.
double Now() { return World::Current().clock.UnscaledTime(); }

} // namespace

SoundSource::Voice SoundSource::Begin(const std::shared_ptr<const SoundClip>& sound, float share,
                                      bool isLooping) const {
    Voice voice{sound, 0, 0, share, 0};
    voice.volume = VolumeOf(voice);
    voice.id = Output().Play(sound, voice.volume, isLooping);
    // An infinite end keeps a looping sound playing until Stop.
    voice.end = isLooping ? std::numeric_limits<double>::infinity() : Now() + sound->seconds;
    return voice;
}

void SoundSource::Play() {
    Stop();
    if (clip) m_main = Begin(clip, 1, loop);
}

void SoundSource::PlayOnce(const std::shared_ptr<const SoundClip>& sound, float share) {
    if (sound) m_others.push_back(Begin(sound, share, false));
}

void SoundSource::Stop() {
    if (m_main.clip) Output().Stop(m_main.id);
    for (const Voice& voice : m_others) Output().Stop(voice.id);
    m_main = {};
    m_others.clear();
}

bool SoundSource::IsPlaying() const { return m_main.clip && Now() < m_main.end; }

void SoundSource::OnEnabled() {
    if (playOnEnable) Play();
}

void SoundSource::OnFrame() {
    const auto follow = [this](Voice& voice) {
        // Comparing with the volume last told also catches muting: 0.5 with a share of 0.5 was
        // told as 0.25 and now becomes 0.
        if (!voice.clip || voice.volume == VolumeOf(voice)) return;
        voice.volume = VolumeOf(voice);
        Output().SetVolume(voice.id, voice.volume);
    };
    follow(m_main);
    for (Voice& voice : m_others) follow(voice);
    std::erase_if(m_others, [](const Voice& voice) { return Now() >= voice.end; });
}

} // namespace torvane
