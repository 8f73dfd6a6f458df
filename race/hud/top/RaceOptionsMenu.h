#pragma once
#include "ui/common/SettingSwitches.h"

namespace torvane {

// The race's settings. The race goes on behind them.
class RaceOptionsMenu : public Component {
public:
    void OnCreated() override;
    void OnEnabled() override { m_switches.Show(); }
    void OnFrame() override;

    void OpenMenu() { Object().SetActive(true); }
    void CloseMenu();

    Ref<Toggle> m_soundToggle;
    Ref<Toggle> m_musicToggle;
    Ref<Toggle> m_notificationsToggle;
    Ref<Toggle> m_batteryEcoToggle;
    MEMBERS(m_soundToggle, m_musicToggle, m_notificationsToggle, m_batteryEcoToggle)
    OPERATIONS(OpenMenu, CloseMenu)

private:
    SettingSwitches m_switches;
};

} // namespace torvane
