#pragma once
#include "engine/ui/Button.h"
#include "race/hud/slots/PitStopTireChoice.h"
#include "race/sim/Race.h"

namespace torvane {

// The choice of new tyres above a driver's slot. A tap beside it closes it, and so does the back key.
class TirePanel : public Component {
public:
    void Open(const Race& race, int slot);
    void Close() { Object().SetActive(false); }
    bool IsOpen() const { return Object().IsActive(); }

    void OnFrame() override;

    Ref<Label> title;
    std::vector<Ref<PitStopTireChoice>> choices;
    MEMBERS(title, choices)

private:
    // A tap that only begins or ends there means something else.
    bool WasTappedBeside();

    bool m_isTouched = false;
    bool m_clickedOutside = false;
};

// The player's crew has tyres for rain: with a racing crew, or in an event.
bool HasRainTires();

} // namespace torvane
