/*
 * Plays effects on one lasting source and adds further sources while that one is busy. The added
 * ones are kept in a list until OnFrame finds them finished, and muting goes over both. It also
 * leads from the menu's music to that of a race.
 */
#include "core/audio/SoundManager.h"

#include "core/audio/MusicManager.h"
#include "core/services/PlayerStatus.h"
#include "engine/platform/Settings.h"
#include "engine/scene/ComponentClass.h"

namespace torvane {

COMPONENT(SoundManager)

namespace {

std::shared_ptr<const SoundClip> Load(const std::string& name) {
    return System<Resources>().Load<SoundClip>("Sounds/" + name);
}

bool IsSoundOn() { return System<Settings>().GetInt("SoundOn", 1) != 0; }

} // namespace

void SoundManager::OnCreated() {
    m_audioSource = Object().Add<SoundSource>();
    MuteSound(System<Settings>().GetInt("SoundOn", 1) == 1);
}

void SoundManager::PlaySound(const std::string& name, float volume, bool loop) {
    const auto clip = Load(name);
    // A name without a clip is passed over before any source is touched.
    if (!clip) return;
    Ref<SoundSource> source = m_audioSource;
    if (source->IsPlaying()) {
        source = Object().Add<SoundSource>();
        // A new source has missed earlier calls of SetMuted, so it takes the player's setting.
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
    for (SoundSource* source : Object().GetAll<SoundSource>()) {
        // Stops every copy that is playing. Clips are compared by pointer, which relies on Load
        // giving the same one for the same name.
        if (source->clip == clip) source->Stop();
    }
}

void SoundManager::OnFrame() {
    std::erase_if(m_extraSources, [](const Ref<SoundSource>& source) {
        if (source->IsPlaying()) return false;
        // Without this, finished sources would pile up on the object. The main source isn't in the
        // list and so stays.
        Destroy(*source);
        return true;
    });
}

void SoundManager::PlaySoundLoadingScreen() {
    System<MusicManager>().StopMusic();
    if (System<PlayerStatus>().tutorialState > TutorialState::FIRSTRACE_SKY_TRANSITION)
        PlaySound("LoadingScreen", 0.6f);
    StartRoutine([]() -> Routine {
        co_await Seconds(2);
        // Unless the player has turned back meanwhile.
        MusicManager& music = System<MusicManager>();
        // Music that began during the two seconds is left alone. PlaySoundGeneric doesn't record
        // the track, so PlayedMusic stays empty.
        if (!music.IsPlaying()) music.PlaySoundGeneric("Qualif", true, 0.08f);
    });
}

void SoundManager::SetMuted(bool muted) {
    m_audioSource->SetMuted(muted);
    for (const Ref<SoundSource>& source : m_extraSources) source->SetMuted(muted);
}

void SoundManager::MuteSound(bool soundOn) {
    SetMuted(!soundOn);
    System<Settings>().SetInt("SoundOn", soundOn ? 1 : 0);
}

void SoundManager::UnmuteTemporary() { SetMuted(!IsSoundOn()); }

void SoundManager::SetSoundVolume(float value) {
    // A value of 1.4 is kept and stored as 1. Sounds that are already playing keep their volume.
    BaseVolume = std::clamp(value, 0.0f, 1.0f);
    System<Settings>().SetFloat("SoundVolume", BaseVolume);
}

void SoundManager::UnloadSoundbank() { System<Resources>().Release<SoundClip>(); }

} // namespace torvane
