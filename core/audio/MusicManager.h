#pragma once
#include "engine/scene/GameSystem.h"
#include "engine/scene/SoundSource.h"

namespace torvane {

// Plays the game's music, one track at a time, by its name under "Sounds/Music/". The player's switch is the stored
// setting "MusicOn".
class MusicManager : public GameSystem {
public:
    void PlaySound(const std::string& name, float volume) { PlaySoundGeneric(name, false, volume); }
    // Repeats the track, and remembers it.
    void PlaySoundLoop(const std::string& name, float volume);
    void PlaySoundGeneric(const std::string& name, bool loop, float volume);
    // Of what plays now.
    void SetVolume(float volume) { m_audioSource->volume = BaseVolume * volume; }
    void StopMusic();
    bool IsPlaying() const { return m_audioSource->IsPlaying(); }

    void MuteMusic(bool musicOn);
    void MuteTemporary() { m_audioSource->SetMuted(true); }
    void UnmuteTemporary();
    // The next use of a name reads its file again.
    void UnloadSoundbank();

    const std::string& PlayedMusic() const { return m_playedMusic; }
    float BaseVolume = 1;

    void OnCreated() override;

private:
    Ref<SoundSource> m_audioSource;
    std::string m_playedMusic;
};

} // namespace torvane
