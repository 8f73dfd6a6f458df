#include "race/hud/top/RaceOptionsMenu.h"

#include "engine/platform/Settings.h"
#include "engine/scene/ComponentClass.h"

namespace torvane {

COMPONENT(RaceOptionsMenu)

void RaceOptionsMenu::OnCreated() {
    m_switches.AddSound(m_soundToggle);
    m_switches.AddMusic(m_musicToggle);
    m_switches.AddNotifications(m_notificationsToggle);
    m_switches.AddBatteryEco(m_batteryEcoToggle);
}

void RaceOptionsMenu::OnFrame() {
    if (World::Current().input.WentDown(Key::Escape)) CloseMenu();
}

void RaceOptionsMenu::CloseMenu() {
    System<Settings>().Save();
    Object().SetActive(false);
}

} // namespace torvane
