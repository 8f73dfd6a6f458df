#include "core/audio/MusicManager.h"

#include "engine/platform/Settings.h"
#include "engine/scene/ComponentClass.h"

namespace torvane {

COMPONENT(MusicManager, "SoundSource")

const PerWorld<Ref<MusicManager>> MusicManager::s_Instance;

void MusicManager::OnCreated() {
    if (*s_Instance) {
        Destroy(Object());
        return;
    }
    *s_Instance = this;
    KeepAcrossScenes(Object());
    m_audioSource = Object().Get<SoundSource>();
    MuteMusic(World::Current().System<Settings>().GetInt("MusicOn", 1) == 1);
}

void MusicManager::PlaySoundGeneric(const std::string& name, bool loop, float volume) {
    m_audioSource->clip = World::Current().System<Resources>().Load<SoundClip>("Sounds/Music/" + name);
    m_audioSource->volume = BaseVolume * volume;
    m_audioSource->loop = loop;
    m_audioSource->Play();
}

void MusicManager::PlaySoundLoop(const std::string& name, float volume) {
    PlaySoundGeneric(name, true, volume);
    playedMusic = name;
}

void MusicManager::StopMusic() {
    playedMusic.clear();
    m_audioSource->Stop();
}

void MusicManager::MuteMusic(bool musicOn) {
    m_audioSource->SetMuted(!musicOn);
    World::Current().System<Settings>().SetInt("MusicOn", musicOn ? 1 : 0);
}

void MusicManager::UnmuteTemporary() {
    m_audioSource->SetMuted(World::Current().System<Settings>().GetInt("MusicOn", 1) == 0);
}

void MusicManager::UnloadSoundbank() { World::Current().System<Resources>().Release<SoundClip>(); }

} // namespace torvane
