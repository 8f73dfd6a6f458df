/*
 * Tries to open the audio device, and falls back to the silent base class when SDL refuses either
 * step.
 */
#include "engine/platform/SoundOutput.h"

#include "engine/platform/Mixer.h"

#include <SDL.h>
#include <SDL_mixer.h>

namespace torvane {

std::unique_ptr<SoundOutput> OpenSoundOutput() {
    if (SDL_InitSubSystem(SDL_INIT_AUDIO) == 0) {
        if (Mix_OpenAudio(44100, MIX_DEFAULT_FORMAT, 2, 1024) == 0) return std::make_unique<Mixer>();
        // Takes back the start that succeeded before the device failed.
        SDL_QuitSubSystem(SDL_INIT_AUDIO);
    }
    return std::make_unique<SoundOutput>();
}

} // namespace torvane
