/*
 * Plays music through a single source, so a new track takes the place of the last. The setting
 * "MusicOn" is applied at creation, written by MuteMusic and read again by UnmuteTemporary.
 */
#include "core/audio/MusicManager.h"

#include "engine/platform/Settings.h"
#include "engine/scene/ComponentClass.h"

namespace torvane {

COMPONENT(MusicManager)

void MusicManager::OnCreated() {
    m_audioSource = Object().Add<SoundSource>();
    MuteMusic(System<Settings>().GetInt("MusicOn", 1) == 1);
}

void MusicManager::PlaySoundGeneric(const std::string& name, bool loop, float volume) {
    m_audioSource->clip = System<Resources>().Load<SoundClip>("Sounds/Music/" + name);
    // The product is taken here, so a later change of BaseVolume reaches a running track only
    // through SetVolume.
    m_audioSource->volume = BaseVolume * volume;
    m_audioSource->loop = loop;
    m_audioSource->Play();
}

void MusicManager::PlaySoundLoop(const std::string& name, float volume) {
    PlaySoundGeneric(name, true, volume);
    m_playedMusic = name;
}

void MusicManager::StopMusic() {
    m_playedMusic.clear();
    m_audioSource->Stop();
}

// True switches music on, contrary to what the name suggests.
void MusicManager::MuteMusic(bool musicOn) {
    m_audioSource->SetMuted(!musicOn);
    System<Settings>().SetInt("MusicOn", musicOn ? 1 : 0);
}

// Music that the player has switched off stays silent.
void MusicManager::UnmuteTemporary() { m_audioSource->SetMuted(System<Settings>().GetInt("MusicOn", 1) == 0); }

void MusicManager::UnloadSoundbank() { System<Resources>().Release<SoundClip>(); }

} // namespace torvane
