#pragma once
#include "engine/scene/GameSystem.h"

#include <optional>

namespace torvane {

using RestartHold = std::shared_ptr<const void>;

// Restarts the game softly when the player comes back after a long time, or when something asks for it: the process
// goes on, but the player, the content and all scenes are loaded afresh.
class IdleManager : public GameSystem {
public:
    static constexpr double IdleTimeBeforeReset = 120;
    static constexpr double IdleTimeWhenResetDisabled = 1800;

    // The next return may take half an hour: the player is sent to an advert, a sign-in page or a mail.
    void DisableNextReset() { m_isResetDisabled = true; }
    void EnableNextReset() { m_isResetDisabled = false; }
    // Restarts unless somebody prevents it, or a start is still on its way.
    void CheckRestartApp();
    // Restarts in any case. A running load ends first, and what it has brought is saved like all else.
    void RestartApp();

    // No absence restarts the game until the last copy has gone, or something else has restarted it.
    RestartHold PreventRestart() const { return m_hold; }
    bool IsRestartPrevented() const { return m_hold.use_count() > 1; }

    // Objects that a restart destroys.
    std::vector<Ref<SceneObject>> ToDestroyOnReset;

    // Raised by every restart before the player is saved for the last time: whoever owes him something gives it now.
    Signal<> saving;
    // Then, for whoever holds something of the old game.
    Signal<> resetting;

    void OnFocus(bool hasFocus) override;
    void OnFrame() override;

private:
    void RestartNow();

    RestartHold m_hold = std::make_shared<char>();
    std::optional<DateTime> m_quitTime;
    bool m_isResetDisabled = false;
    bool m_isRestarting = false;
};

} // namespace torvane
