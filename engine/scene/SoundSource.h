#pragma once
#include "engine/platform/SoundClip.h"
#include "engine/scene/Component.h"

#include <vector>

namespace torvane {

// Plays one clip at a time, and short ones over it. Without a sound device it behaves the same, in silence: a sound
// plays for as long as its clip is.
class SoundSource : public Component {
public:
    std::shared_ptr<const SoundClip> clip;
    float volume = 1;
    bool loop = false;
    bool playOnEnable = false;
    MEMBERS(clip, volume, loop, playOnEnable)
    OPERATIONS(Play, Stop)

    // From the beginning; a missing clip is silent.
    void Play();
    void Stop();
    // Another sound beside it, with its own share of the volume.
    void PlayOnce(const std::shared_ptr<const SoundClip>& sound, float share = 1);
    bool IsPlaying() const;
    void SetMuted(bool muted) { m_isMuted = muted; }

    void OnEnabled() override;
    void OnFrame() override;
    void OnDisabled() override { Stop(); }

private:
    // A sound that is on its way out of the loudspeakers.
    struct Voice {
        std::shared_ptr<const SoundClip> clip;
        int id = 0;
        double end = 0;
        float share = 1;
        // As the device was last told.
        float volume = 0;
    };
    float VolumeOf(const Voice& voice) const { return m_isMuted ? 0 : volume * voice.share; }
    Voice Begin(const std::shared_ptr<const SoundClip>& sound, float share, bool isLooping) const;

    Voice m_main;
    std::vector<Voice> m_others;
    bool m_isMuted = false;
};

} // namespace torvane
