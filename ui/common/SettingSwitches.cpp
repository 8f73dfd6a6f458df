/*
 * Ties toggles to settings through two functions, one that reads the state and one that stores a
 * change. A change of a toggle runs its setter and then Show, which reads all the switches again,
 * so the tiles follow the settings and not the tap. Adding a switch draws nothing, so Show has to
 * be called once after the last one is added.
 */
#include "ui/common/SettingSwitches.h"

#include "analytics/GameNotificationsManager.h"
#include "core/audio/MusicManager.h"
#include "core/audio/SoundManager.h"
#include "core/util/FrameCap.h"
#include "engine/platform/Settings.h"
#include "engine/scene/Theme.h"
#include "engine/ui/Label.h"

namespace torvane {
namespace {

Settings& StoredSettings() { return System<Settings>(); }

} // namespace

// The reader is kept in m_switches for Show, while the setter lives on in the toggle's listener.
void SettingSwitches::Add(const Ref<Toggle>& toggle, std::function<bool()> isOn, std::function<void(bool)> set) {
    m_switches.push_back({toggle, std::move(isOn)});
    toggle->changed.Add(*this, [this, set = std::move(set)](bool on) {
        set(on);
        // After the setter, as Show reads back what has just been set.
        Show();
    });
}

void SettingSwitches::AddShared(const Ref<Toggle>& toggle, std::function<bool()> isOn, std::function<void(bool)> set) {
    // Wraps the setter, so the order at a tap is setter, sound, then the redraw from Add.
    Add(toggle, std::move(isOn), [set = std::move(set)](bool on) {
        set(on);
        System<SoundManager>().PlaySound("Card_Select", 0.7f);
    });
}

void SettingSwitches::AddStored(const Ref<Toggle>& toggle, const char* key) {
    Add(
        toggle, [key] { return StoredSettings().GetInt(key) == 1; },
        [key](bool on) { StoredSettings().SetInt(key, on ? 1 : 0); });
}

// With nothing stored yet the default of 1 makes it on, and the same holds for music.
void SettingSwitches::AddSound(const Ref<Toggle>& toggle) {
    AddShared(
        toggle, [] { return StoredSettings().GetInt("SoundOn", 1) == 1; },
        [](bool on) { System<SoundManager>().MuteSound(on); });
}

void SettingSwitches::AddMusic(const Ref<Toggle>& toggle) {
    AddShared(
        toggle, [] { return StoredSettings().GetInt("MusicOn", 1) == 1; },
        [](bool on) { System<MusicManager>().MuteMusic(on); });
}

void SettingSwitches::AddNotifications(const Ref<Toggle>& toggle) {
    AddShared(toggle, &GameNotificationsManager::AreWanted,
              [](bool on) { System<GameNotificationsManager>().SetWanted(on); });
}

void SettingSwitches::AddBatteryEco(const Ref<Toggle>& toggle) {
    AddShared(
        toggle, [] { return StoredSettings().GetInt("BatteryEco") == 1; },
        [](bool on) {
            StoredSettings().SetInt("BatteryEco", on ? 1 : 0);
            ApplyFrameCap();
        });
}

void SettingSwitches::Show() const {
    const Theme& theme = System<Theme>();
    for (const Switch& shown : m_switches) {
        const bool isOn = shown.isOn();
        // Silently, because a reported change would run the listener from Add and with it the
        // setter and Show again.
        shown.toggle->SetSilently(isOn);
        // The toggle's object must have a child "State" with a Label on it.
        auto& state = *shown.toggle->Object().Child("State")->Get<Label>();
        state.SetKey(isOn ? "Settings.On" : "Settings.Off");
        state.color = theme.GetColor(isOn ? "good" : "danger");
    }
}

} // namespace torvane
