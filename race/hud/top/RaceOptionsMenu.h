/*
 * Declares a menu that is open just while its object is active, so opening and closing switch the
 * object, and the toggles are refreshed as it comes on.
 */
#pragma once
#include "core/events/EventService.h"
#include "race/model/RaceFlowEvents.h"
#include "ui/common/SettingSwitches.h"

namespace torvane {

// The race's settings. The race goes on behind them.
class RaceOptionsMenu : public Component {
public:
    void OnCreated() override;
    // Runs at each opening, so the toggles show the settings as they are by then.
    void OnEnabled() override { m_switches.Show(); }

    void OpenMenu() { Object().SetActive(true); }
    void CloseMenu();

    Ref<Toggle> soundToggle;
    Ref<Toggle> musicToggle;
    Ref<Toggle> notificationsToggle;
    Ref<Toggle> batteryEcoToggle;
    MEMBERS(soundToggle, musicToggle, notificationsToggle, batteryEcoToggle)
    OPERATIONS(OpenMenu, CloseMenu)

private:
    void HearResults(const OnRaceResultPanelDisplay&) { CloseMenu(); }

    SettingSwitches m_switches;
};

} // namespace torvane
