#include "core/audio/RandomClipPlayer.h"

#include "engine/scene/ComponentClass.h"

namespace torvane {

COMPONENT(RandomClipPlayer, "SoundSource")

void RandomClipPlayer::OnDoSomeThing() {
    if (!audioClip.empty()) PlaySound(World::Current().random.Range(0, static_cast<int>(audioClip.size())));
}

void RandomClipPlayer::PlaySound(int clip) {
    auto& source = *Object().Get<SoundSource>();
    source.clip = audioClip.at(static_cast<size_t>(clip));
    source.volume = 0.8f;
    source.loop = loop;
    source.Play();
}

} // namespace torvane
