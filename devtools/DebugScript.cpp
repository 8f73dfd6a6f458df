/*
 * Counts frames, shows the rate and keeps the overlay's tools visible to staff alone, checking
 * again in each frame whether the user is staff.
 */
#include "devtools/DebugScript.h"

#include "core/util/FrameCap.h"
#include "devtools/DebugPage.h"
#include "engine/base/Format.h"
#include "engine/scene/ComponentClass.h"
#include "player/record/UserService.h"

namespace torvane {

COMPONENT(DebugScript)

bool DebugScript::IsStaff() {
    const User& user = System<UserService>().User;
    return user.IsDebugWhitelisted && !user.username.empty();
}

void DebugScript::OnFrame() {
    constexpr int kAsFastAsItGoes = 600;
    CountFrame();
    const bool isStaff = IsStaff();
    // The children are switched, not the object itself, so OnFrame goes on and can bring them
    // back.
    for (SceneObject* tool : Object().Children()) tool->SetActive(isStaff);
    ApplyFrameCap(isStaff ? kAsFastAsItGoes : kUsualFrameCap);
}

void DebugScript::CountFrame() {
    // Adds up unscaled frame time to a full second: four frames of 0.25 seconds, then the fifth
    // call writes 4, in red.
    if (m_deltaTime < 1) {
        ++m_fps;
        m_deltaTime += World::Current().clock.UnscaledFrameTime();
        return;
    }
    fpsText->SetText(Format("FPS : {0}", m_fps));
    fpsText->color = m_fps > 25 ? Color{0, 1, 0, 1} : m_fps > 15 ? Color{1, 0.5f, 0, 1} : Color{1, 0, 0, 1};
    m_fps = 0;
    m_deltaTime = 0;
}

void DebugScript::SetTimeRate(int rate) {
    m_timeRate = rate;
    timerText->SetText(Format("x{0}", rate));
    timerText->Object().Parent()->SetActive(rate > 1);
}

void DebugScript::OpenOptions() { DebugPage::Open(); }

} // namespace torvane
