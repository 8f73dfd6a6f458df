#include "core/audio/RandomClipPlayer.h"

#include "core/audio/SoundManager.h"
#include "engine/base/Format.h"
#include "engine/base/Random.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/Slider.h"

namespace torvane {

COMPONENT(RandomClipPlayer)

namespace {

// Not the game's own chance: no sound may change how a race goes.
const PerWorld<Random> g_chance;

} // namespace

void RandomClipPlayer::OnStarted() {
    if (auto* slider = Object().Get<Slider>()) slider->changed.Add(*this, [this](float) { OnDoSomeThing(); });
}

void RandomClipPlayer::OnDoSomeThing() { PlaySound(g_chance->Range(0, numClips)); }

// The game's player of sounds goes on when a control closes the window that it lies in.
void RandomClipPlayer::PlaySound(int clip) {
    OnDisabled();
    const std::string name = Format("Random/{0}_{1}", audioClip, clip + 1);
    System<SoundManager>().PlaySound(name, 0.8f, loop);
    if (loop) m_looping = name;
}

void RandomClipPlayer::OnDisabled() {
    const std::string looping = std::exchange(m_looping, {});
    if (auto* sounds = FindSystem<SoundManager>(); sounds && !looping.empty()) sounds->StopSound(looping);
}

} // namespace torvane
