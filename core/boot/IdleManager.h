#pragma once
#include "engine/scene/World.h"

#include <optional>

namespace torvane {

// Restarts the game softly when the player comes back after a long time, or when something asks for it: the process
// goes on, but the player, the content and all scenes are loaded afresh.
class IdleManager : public Component {
public:
    static constexpr double IdleTimeBeforeReset = 120;
    static constexpr double IdleTimeWhenResetDisabled = 1800;

    static IdleManager& Instance() { return **s_Instance; }
    static bool Exists() { return static_cast<bool>(*s_Instance); }

    // The next return may take half an hour: the player is sent to an advert, a sign-in page or a mail.
    void DisableNextReset() { _resetDisabled = true; }
    void EnableNextReset() { _resetDisabled = false; }
    // Restarts unless that is switched off; what is still to be saved is saved first.
    void CheckRestartApp();
    // Restarts in any case, and drops what isn't saved yet. A running load ends first.
    void RestartApp();

    bool Enabled = true;
    // Objects that a restart destroys.
    std::vector<Ref<SceneObject>> ToDestroyOnReset;

    // Raised before a restart that isn't forced, so that pending saves go out.
    Signal<> saving;
    // Raised by every restart, for whoever holds something of the old game.
    Signal<> resetting;

    void OnCreated() override;
    void OnFocus(bool hasFocus) override;
    void OnFrame() override;

private:
    static const PerWorld<Ref<IdleManager>> s_Instance;

    void RestartNow();

    std::optional<DateTime> _quitTime;
    bool _resetDisabled = false;
    bool m_isRestarting = false;
};

} // namespace torvane
