#include "core/boot/IdleManager.h"

#include "core/events/EventService.h"
#include "core/scenes/ChangeScene.h"
#include "core/scenes/FaderManager.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/motion/Tween.h"

namespace torvane {

COMPONENT(IdleManager)

const PerWorld<Ref<IdleManager>> IdleManager::s_Instance;

void IdleManager::OnCreated() {
    if (*s_Instance) {
        DestroyNow(Object());
        return;
    }
    *s_Instance = this;
    KeepAcrossScenes(Object());
}

void IdleManager::OnFocus(bool hasFocus) {
    const DateTime now = World::Current().clock.UtcNow();
    if (!hasFocus) {
        _quitTime = now;
        Log::Information(Format("[IdleManager] Application lost focus at: {0}", now));
        return;
    }
    Log::Information(Format("[IdleManager] Application regained focus at: {0}", now));
    if (Enabled && _quitTime) {
        const double seconds = ToSeconds(now - *_quitTime);
        Log::Information(Format("[IdleManager] TotalSeconds: {0:F02}", seconds));
        if (seconds >= (_resetDisabled ? IdleTimeWhenResetDisabled : IdleTimeBeforeReset)) {
            CheckRestartApp();
        } else {
            Log::Information("[IdleManager] No Restart");
        }
    }
    _resetDisabled = false;
    _quitTime.reset();
}

void IdleManager::OnFrame() {
    if (World::Current().input.WentDown(Key::F5)) CheckRestartApp();
}

void IdleManager::CheckRestartApp() {
    Log::Information("[IdleManager] CheckRestartApp");
    if (Enabled) RestartApp();
}

void IdleManager::RestartApp() {
    if (ChangeScene::Instance().IsLoading()) {
        // Only one load runs at a time; a restart on top of the restart's own load would be one too many.
        if (!m_isRestarting) ChangeScene::Instance().RequestAbortLoad([this] { RestartNow(); });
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
    Enabled = true;
    KillAllTweens();
    World::Current().clock.SetTimeScale(1);

    saving();
    resetting();
    if (FaderManager* fader = FaderManager::Instance()) fader->ForgetLoading();
    for (const Ref<SceneObject>& object : std::exchange(ToDestroyOnReset, {})) {
        if (object) Destroy(*object);
    }
    if (EventService::Exists()) EventService::Instance().RemoveAll();
    Log::Information("[IdleManager] ChangeScene.Instance.NextScene");
    ChangeScene::Instance().NextScene("PreBoot", LoadMode::Single);
    StartRoutine([this]() -> Routine {
        co_await Until([] { return !ChangeScene::Instance().IsLoading(); });
        m_isRestarting = false;
    });
}

} // namespace torvane
