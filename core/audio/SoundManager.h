#pragma once
#include "engine/scene/GameSystem.h"
#include "engine/scene/SoundSource.h"

namespace torvane {

// Plays the game's sound effects, as many at once as are asked for, by their names under "Sounds/". The player's switch
// is the stored setting "SoundOn".
class SoundManager : public GameSystem {
public:
    void PlaySound(const std::string& name, float volume, bool loop = false);
    void StopSound(const std::string& name);
    void PlaySoundOK() { PlaySound("RaceButton", 0.1f); }
    void PlaySoundCancel() { PlaySound("Cancel", 0.05f); }
    // For the way into a race: the music changes under it.
    void PlaySoundLoadingScreen();

    void MuteSound(bool soundOn);
    void MuteTemporary() { SetMuted(true); }
    void UnmuteTemporary();
    void SetSoundVolume(float value);
    void UnloadSoundbank();

    float BaseVolume = 1;

    void OnCreated() override;
    void OnFrame() override;

private:
    void SetMuted(bool muted);

    Ref<SoundSource> m_audioSource;
    // Those that found the main source busy.
    std::vector<Ref<SoundSource>> m_extraSources;
};

} // namespace torvane
