#pragma once
#include "engine/ui/Toggle.h"

namespace torvane {

// The switches of a screen with settings, each on a tile that also says "On" or "Off".
class SettingSwitches : public Tracked {
public:
    // Silent, unlike those that the home and the race share.
    void Add(const Ref<Toggle>& toggle, std::function<bool()> isOn, std::function<void(bool)> set);
    // One that is kept as a number: 1 stands for it.
    void AddStored(const Ref<Toggle>& toggle, const char* key);
    void AddSound(const Ref<Toggle>& toggle);
    void AddMusic(const Ref<Toggle>& toggle);
    void AddNotifications(const Ref<Toggle>& toggle);
    void AddBatteryEco(const Ref<Toggle>& toggle);

    void Show() const;

private:
    void AddShared(const Ref<Toggle>& toggle, std::function<bool()> isOn, std::function<void(bool)> set);

    struct Switch {
        Ref<Toggle> toggle;
        std::function<bool()> isOn;
    };
    std::vector<Switch> m_switches;
};

} // namespace torvane
