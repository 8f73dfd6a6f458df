#pragma once
#include "engine/ui/Icon.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

namespace torvane {

// Takes the place of a driver's gauges and buttons when his race is over.
class CarFinishedPanel : public Component {
public:
    // `place` from 0 on.
    void ShowFinished(int place);
    // Its tank is empty, or its engine broke.
    void ShowLost(bool isOutOfFuel, int lap);

    Ref<Icon> icon;
    Ref<Image> background;
    Ref<Label> firstLine;
    Ref<Label> secondLine;
    std::vector<Ref<SceneObject>> objectsToDeactivate;
    Color finishedColor;
    Color lostColor;
    Color finishedIconColor;
    Color lostIconColor;
    MEMBERS(icon, background, firstLine, secondLine, objectsToDeactivate, finishedColor, lostColor, finishedIconColor,
            lostIconColor)

private:
    void Show(Color ground, Color iconColor);
};

} // namespace torvane
