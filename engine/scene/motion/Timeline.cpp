/*
 * Plays a clip on its object by handing the frame time to a ClipPlayer, which is bound when first
 * needed and again when the clip has changed.
 */
#include "engine/scene/motion/Timeline.h"

#include "engine/scene/ComponentClass.h"

namespace torvane {

COMPONENT(Timeline)

void Timeline::Bind() {
    if (clip && m_player.Clip() != clip.get()) m_player = ClipPlayer(*clip, Object());
}

void Timeline::OnEnabled() {
    if (playOnEnable) Play();
}

void Timeline::Play() {
    Bind();
    m_player.Show(0);
    m_isPlaying = true;
}

void Timeline::Stop() {
    // The flag falls before the signal is raised, so a listener that calls Stop again doesn't
    // raise it twice.
    if (std::exchange(m_isPlaying, false)) stopped(*this);
}

void Timeline::Show(float time) {
    Bind();
    m_player.Show(time);
}

void Timeline::OnFrame() {
    if (!m_isPlaying) return;
    m_player.Advance(World::Current().clock.FrameTime());
    if (m_player.HasEnded()) Stop();
}

} // namespace torvane
