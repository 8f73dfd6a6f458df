#include "core/audio/SoundManager.h"

#include "core/audio/MusicManager.h"
#include "core/services/PlayerStatus.h"
#include "engine/platform/Settings.h"
#include "engine/scene/ComponentClass.h"

namespace torvane {

COMPONENT(SoundManager, "SoundSource")

const PerWorld<Ref<SoundManager>> SoundManager::s_Instance;

namespace {

std::shared_ptr<const SoundClip> Load(const std::string& name) {
    return World::Current().System<Resources>().Load<SoundClip>("Sounds/" + name);
}

bool IsSoundOn() { return World::Current().System<Settings>().GetInt("SoundOn", 1) != 0; }

} // namespace

void SoundManager::OnCreated() {
    if (*s_Instance) {
        Destroy(Object());
        return;
    }
    *s_Instance = this;
    KeepAcrossScenes(Object());
    m_audioSource = Object().Get<SoundSource>();
    MuteSound(World::Current().System<Settings>().GetInt("SoundOn", 1) == 1);
}

void SoundManager::PlaySound(const std::string& name, float volume, bool loop) {
    const auto clip = Load(name);
    if (!clip) return;
    Ref<SoundSource> source = m_audioSource;
    if (source->IsPlaying()) {
        source = Object().Add<SoundSource>();
        source->SetMuted(!IsSoundOn());
        m_extraSources.push_back(source);
    }
    source->clip = clip;
    source->volume = BaseVolume * volume;
    source->loop = loop;
    source->Play();
}

void SoundManager::StopSound(const std::string& name) {
    const auto clip = Load(name);
    if (m_audioSource->clip == clip) m_audioSource->Stop();
    for (const Ref<SoundSource>& source : m_extraSources) {
        if (source->clip == clip) source->Stop();
    }
}

void SoundManager::OnFrame() {
    std::erase_if(m_extraSources, [](const Ref<SoundSource>& source) {
        if (source->IsPlaying()) return false;
        Destroy(*source);
        return true;
    });
}

void SoundManager::PlaySoundLoadingScreen() {
    MusicManager::Instance()->StopMusic();
    if (World::Current().System<PlayerStatus>().tutorialState > 5) PlaySound("LoadingScreen", 0.6f);
    StartRoutine([]() -> Routine {
        co_await Seconds(2);
        MusicManager::Instance()->PlaySoundGeneric("Qualif", true, 0.08f);
    });
}

void SoundManager::SetMuted(bool muted) {
    m_audioSource->SetMuted(muted);
    for (const Ref<SoundSource>& source : m_extraSources) source->SetMuted(muted);
}

void SoundManager::MuteSound(bool soundOn) {
    SetMuted(!soundOn);
    World::Current().System<Settings>().SetInt("SoundOn", soundOn ? 1 : 0);
}

void SoundManager::UnmuteTemporary() { SetMuted(!IsSoundOn()); }

void SoundManager::SetSoundVolume(float value) {
    BaseVolume = std::clamp(value, 0.0f, 1.0f);
    World::Current().System<Settings>().SetFloat("SoundVolume", BaseVolume);
}

void SoundManager::UnloadSoundbank() { World::Current().System<Resources>().Release<SoundClip>(); }

} // namespace torvane
