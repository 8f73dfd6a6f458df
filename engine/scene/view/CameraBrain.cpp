/*
 * Moves a camera once a frame to the shot of the live virtual camera, the enabled one of highest
 * priority on a layer the camera shows. A change of live camera starts a blend, whose end follows
 * the new camera while its start follows the old one or stays at the last shown shot. When no
 * virtual camera qualifies, the camera stays where it is.
 */
#include "engine/scene/view/CameraBrain.h"

#include "engine/scene/ComponentClass.h"
#include "engine/scene/WorldSystem.h"

namespace torvane {

COMPONENT(CameraBrain, "Camera")

namespace {

// Moves the cameras after what they look at, and before labels look up their places in the picture.
class CameraBrains : public WorldSystem {
public:
    void Animate() override {
        const float seconds = World::Current().clock.FrameTime();
        for (CameraBrain* brain : ActiveList<CameraBrain>::Current()) brain->Update(seconds);
    }
};

} // namespace

void CameraBrain::OnCreated() { System<CameraBrains>(); }

void CameraBrain::OnDisabled() {
    Listed::OnDisabled();
    // Forgets the former shot, so that enabling the brain again cuts instead of blending from an
    // outdated place.
    m_live = nullptr;
    m_previous = nullptr;
    m_blendLeft = 0;
    m_hasShown = false;
}

VirtualCamera* CameraBrain::FindLive() const {
    const Camera& camera = *Object().Get<Camera>();
    VirtualCamera* best = nullptr;
    for (VirtualCamera* candidate : ActiveList<VirtualCamera>::Current()) {
        if (!camera.ShowsLayer(candidate->Object().Layer())) continue;
        if (!best || candidate->priority >= best->priority) best = candidate;
    }
    return best;
}

void CameraBrain::SwitchTo(VirtualCamera& next) {
    // Where one stood that is gone, there may be nothing to see any more.
    const bool hasFormer = m_hasShown && m_live;
    m_from = m_shown;
    // Asked before m_blendLeft changes: a blend that is cut off has no single camera to come from,
    // so m_from stays what was shown.
    m_previous = IsBlending() ? nullptr : m_live.Get();
    m_live = next;
    m_blendLength = !hasFormer ? 0 : next.blendTime >= 0 ? next.blendTime : blendTime;
    m_blendLeft = m_blendLength;
}

void CameraBrain::Update(float seconds) {
    VirtualCamera* const live = FindLive();
    if (!live) return;
    const bool isNew = live != m_live.Get();
    if (isNew) SwitchTo(*live);
    live->Update(seconds, !isNew);
    m_shown = live->CurrentShot();

    // A blend's first frame takes no time off, so it starts at the old shot instead of a step
    // along.
    if (!isNew) m_blendLeft = std::max(m_blendLeft - seconds, 0.0f);
    if (IsBlending()) {
        if (m_previous) {
            m_previous->Update(seconds, true);
            m_from = m_previous->CurrentShot();
        }
        m_shown = Blend(m_from, m_shown, ApplyEase(blendEase, 1 - m_blendLeft / m_blendLength));
    }
    m_hasShown = true;
    Show(m_shown);
}

void CameraBrain::Show(const Shot& shot) {
    Camera& camera = *Object().Get<Camera>();
    Object().SetWorldPosition(shot.position);
    Object().SetWorldRotation(shot.rotation);
    // The factor stays at least 1: with narrowest at 0.5, an aspect of 0.4 widens by 1.25 and one
    // of 0.8 not at all.
    camera.fieldOfView = Camera::Widen(shot.fieldOfView, std::max(1.0f, narrowest / camera.Aspect()));
}

} // namespace torvane
