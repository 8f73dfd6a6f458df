/*
 * Ties the four toggles to their settings and closes the menu when the results come. Both ways of
 * closing go through CloseMenu, so the settings are saved either way.
 */
#include "race/hud/top/RaceOptionsMenu.h"

#include "engine/platform/Settings.h"
#include "engine/scene/ComponentClass.h"

namespace torvane {

COMPONENT(RaceOptionsMenu)

void RaceOptionsMenu::OnCreated() {
    m_switches.AddSound(soundToggle);
    m_switches.AddMusic(musicToggle);
    m_switches.AddNotifications(notificationsToggle);
    m_switches.AddBatteryEco(batteryEcoToggle);
    System<EventService>().AddListener(*this, &RaceOptionsMenu::HearResults);
}

void RaceOptionsMenu::CloseMenu() {
    System<Settings>().Save();
    Object().SetActive(false);
}

} // namespace torvane
