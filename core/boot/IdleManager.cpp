/*
 * Restarts the game within the running process. A return after a long absence and the F5 key go
 * through CheckRestartApp, which may refuse; RestartApp doesn't ask, but lets a running load end
 * first. Both lead to RestartNow, which clears away the old game step by step and then loads
 * "PreBoot".
 */
#include "core/boot/IdleManager.h"

#include "core/events/EventService.h"
#include "core/scenes/ChangeScene.h"
#include "core/scenes/FaderManager.h"
#include "core/services/ILoadingService.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/motion/Tween.h"

namespace torvane {

COMPONENT(IdleManager)

void IdleManager::OnFocus(bool hasFocus) {
    const DateTime now = World::Current().clock.UtcNow();
    if (!hasFocus) {
        m_quitTime = now;
        Log::Information(Format("[IdleManager] Application lost focus at: {0}", now));
        return;
    }
    Log::Information(Format("[IdleManager] Application regained focus at: {0}", now));
    if (!IsRestartPrevented() && m_quitTime) {
        const double seconds = ToSeconds(now - *m_quitTime);
        Log::Information(Format("[IdleManager] TotalSeconds: {0:F02}", seconds));
        // An absence of 119 seconds is let pass and one of 120 restarts; after DisableNextReset
        // the limit is 1800.
        if (seconds >= (m_isResetDisabled ? IdleTimeWhenResetDisabled : IdleTimeBeforeReset)) {
            CheckRestartApp();
        } else {
            Log::Information("[IdleManager] No Restart");
        }
    }
    // The longer limit holds for one absence. Without a stored time, a second gain of focus in a
    // row measures nothing.
    m_isResetDisabled = false;
    m_quitTime.reset();
}

void IdleManager::OnFrame() {
    if (World::Current().input.WentDown(Key::F5)) CheckRestartApp();
}

void IdleManager::CheckRestartApp() {
    Log::Information("[IdleManager] CheckRestartApp");
    // A start that is on its way loads everything afresh anyhow.
    const ILoadingService* loading = FindSystem<ILoadingService>();
    if (!IsRestartPrevented() && (!loading || loading->FinishedLoading)) RestartApp();
}

void IdleManager::RestartApp() {
    if (System<ChangeScene>().IsLoading()) {
        // Only one load runs at a time; a restart on top of the restart's own load would be one too many.
        if (!m_isRestarting) System<ChangeScene>().RequestAbortLoad([this] { RestartNow(); });
        return;
    }
    RestartNow();
}

void IdleManager::RestartNow() {
    Log::Information("[IdleManager] RestartApp");
    m_isRestarting = true;
    Transition& curtain = Transition::DestroyAndCreateInstance();
    curtain.Fade({"HQ"}, false);
    curtain.LowerForBoot();
    // Copies handed out earlier keep the old object, so the count is back at 1 and they prevent
    // nothing any more.
    m_hold = std::make_shared<char>();
    KillAllTweens();
    // The process goes on, so a slowed or stopped clock would carry over into the new start.
    World::Current().clock.SetTimeScale(1);

    // Both signals come before objects and event listeners are removed, so those who answer can
    // still use them.
    saving();
    resetting();
    if (FaderManager* fader = FindSystem<FaderManager>()) fader->ForgetLoading();
    for (const Ref<SceneObject>& object : std::exchange(ToDestroyOnReset, {})) {
        if (object) Destroy(*object);
    }
    System<EventService>().RemoveAll();
    Log::Information("[IdleManager] ChangeScene.Instance.NextScene");
    System<ChangeScene>().NextScene("PreBoot", LoadMode::Single);
    // Until this load ends the flag makes RestartApp return without asking for another restart.
    StartRoutine([this]() -> Routine {
        co_await Until([] { return !System<ChangeScene>().IsLoading(); });
        m_isRestarting = false;
    });
}

} // namespace torvane
