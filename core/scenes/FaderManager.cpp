/*
 * Controls one picture over the screen through its opacity and whether it catches touches. Fades
 * and instant changes stop the running tween first, so the latest call decides. The look while
 * waiting is worked out afresh from the set of raised ids after each change to it.
 */
#include "core/scenes/FaderManager.h"

#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/FirstLook.h"
#include "engine/ui/Motion.h"

namespace torvane {

COMPONENT(FaderManager)

void FaderManager::Show(float opacity, bool blocksTouches) {
    KillTweens(*fader);
    fader->color.a = opacity;
    BlockTouches(blocksTouches);
}

void FaderManager::BlockTouches(bool blocks) {
    // FirstLook begins only on the step from blocking to free; freeing the screen twice in a row
    // begins it once.
    const bool isLifted = std::exchange(fader->catchesTouches, blocks) && !blocks;
    if (isLifted) System<FirstLook>().Begin();
}

void FaderManager::ShowLoading() {
    constexpr float kDimmed = 0.66f;
    const bool isWaiting = !m_loadingIds.empty();
    Show(isWaiting ? kDimmed : 0, isWaiting);
    loading->SetActive(isWaiting);
}

void FaderManager::SetLoadingActive(bool active, const std::string& id) {
    if (verbose) Log::Information(Format("[FaderManager] SetLoadingActive {0} | id {1}", active, id));
    if (active) {
        // A set, so an id raised twice is still lowered by a single call.
        m_loadingIds.insert(id);
    } else if (m_loadingIds.erase(id) == 0) {
        if (verbose) Log::Information("[FaderManager] Hashset does not contain: id " + id);
        return;
    }
    ShowLoading();
}

void FaderManager::FadeOut(float time) {
    loading->SetActive(false);
    BlockTouches(true);
    KillTweens(*fader);
    // Unscaled, so the fade keeps its length whatever the game's time scale is.
    FadeTo(*fader, 1, time).SetUnscaled();
}

void FaderManager::FadeIn(float time) {
    loading->SetActive(false);
    BlockTouches(false);
    KillTweens(*fader);
    FadeTo(*fader, 0, time).SetUnscaled();
}

void FaderManager::SetBlack() {
    loading->SetActive(false);
    fader->color = {0, 0, 0, 1};
    Show(1, true);
}

void FaderManager::SetClear() {
    loading->SetActive(false);
    fader->color = {0, 0, 0, 0};
    Show(0, false);
}

void FaderManager::ForgetLoading() {
    m_loadingIds.clear();
    SetClear();
}

void FaderManager::OnFrame() {
    constexpr float kReportEvery = 10;
    // Counts real time while any id is raised, even if one takes over from another. Past 10
    // seconds the ids are logged and the count starts again.
    m_timer = m_loadingIds.empty() ? 0 : m_timer + World::Current().clock.UnscaledFrameTime();
    if (m_timer <= kReportEvery) return;
    m_timer = 0;
    std::string ids;
    for (const std::string& id : m_loadingIds) ids += (ids.empty() ? "" : ", ") + id;
    Log::Information("[FaderManager] Active due to " + ids);
}

} // namespace torvane
