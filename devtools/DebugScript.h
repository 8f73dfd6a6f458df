#pragma once
#include "engine/scene/GameSystem.h"
#include "engine/ui/Label.h"

namespace torvane {

// What the game's makers see over every screen; others see none of it. Its object's children are their tools.
class DebugScript : public GameSystem {
public:
    static constexpr const char* kLayout = "Prefabs/Devtools/StaffOverlay";

    void OnCreated() override { ResetTimeRate(); }
    void OnFrame() override;

    // A note beside the frame rate; it changes nothing.
    void IncrementTimeRate() { SetTimeRate(m_timeRate + 1); }
    void DecrementTimeRate() { SetTimeRate(m_timeRate - 1); }
    void ResetTimeRate() { SetTimeRate(1); }
    void OpenOptions();

    Ref<Label> fpsText;
    Ref<Label> timerText;
    MEMBERS(fpsText, timerText)
    OPERATIONS(IncrementTimeRate, DecrementTimeRate, ResetTimeRate, OpenOptions)

private:
    void CountFrame();
    void SetTimeRate(int rate);
    static bool IsStaff();

    int m_fps = 0;
    float m_deltaTime = 0;
    int m_timeRate = 1;
};

} // namespace torvane
