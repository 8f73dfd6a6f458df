#pragma once
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "race/sim/DriverState.h"

namespace torvane {

// The five paces of a driver, and the bar of three segments above them that tells how hard he drives.
class DriveModeButton : public Component {
public:
    // `isForced` by a boost or the pit lane: the bar blinks and the pace isn't the player's to choose.
    void SetSelectedMode(DriverState mode, bool isBoosting, bool isForced);

    void OnFrame() override;

    // From saving to attacking, with their signs.
    std::vector<Ref<Image>> buttons;
    std::vector<Ref<Graphic>> icons;
    std::vector<Ref<Image>> segments;
    Color goodColor;
    Color neutralColor;
    Color badColor;
    Color boostColor;
    // Of buttons that aren't chosen, and their signs; of segments that are off.
    Color idleColor;
    Color idleIconColor;
    Color chosenIconColor;
    Color offColor;
    MEMBERS(buttons, icons, segments, goodColor, neutralColor, badColor, boostColor, idleColor, idleIconColor,
            chosenIconColor, offColor)

private:
    void Magnify() const;
    // The chosen one takes its colour out of white.
    void LightUp(size_t button, Color color) const;
    Color ColorOf(DriverState mode, bool isBoosting) const;

    int m_selected = -1;
    bool m_isBoosting = false;
    bool m_isForced = false;
    size_t m_lit = 0;
    // Seconds of the blink.
    float m_blink = 0;
};

} // namespace torvane
