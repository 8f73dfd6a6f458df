#pragma once
#include "engine/platform/SoundClip.h"

namespace torvane {

// Where sounds go. This one is silent, which is what a device without sound and headless runs need.
class SoundOutput {
public:
    virtual ~SoundOutput() = default;
    // Names the running sound; volumes are 0 to 1.
    virtual int Play(const std::shared_ptr<const SoundClip>&, float /*volume*/, bool /*loop*/) { return 0; }
    virtual void SetVolume(int /*voice*/, float /*volume*/) {}
    virtual void Stop(int /*voice*/) {}
    // Holds everything that sounds, or lets it go on.
    virtual void SetPaused(bool /*isPaused*/) {}
};

// The device's loudspeakers; silent when there are none.
std::unique_ptr<SoundOutput> OpenSoundOutput();

} // namespace torvane
