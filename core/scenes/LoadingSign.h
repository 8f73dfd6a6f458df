#pragma once
#include "core/scenes/FaderManager.h"

namespace torvane {

// Tells the player to wait for as long as it exists, whatever ends the wait.
class LoadingSign {
public:
    explicit LoadingSign(const char* id) : m_id(id) { Show(true); }
    ~LoadingSign() {
        if (World::IsRunning()) Show(false);
    }
    LoadingSign(const LoadingSign&) = delete;
    LoadingSign& operator=(const LoadingSign&) = delete;

private:
    void Show(bool isOn) const { System<FaderManager>().SetLoadingActive(isOn, m_id); }

    const char* m_id;
};

} // namespace torvane
