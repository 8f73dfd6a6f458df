#pragma once
#include "engine/ui/Icon.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

namespace torvane {

// Takes the place of a driver's gauges and buttons when his race is over.
class CarFinishedPanel : public Component {
public:
    enum class End { Finished, NoFuel, EngineBroke };

    void SetCarFinished(End end, std::string firstText, std::string secondText);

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
};

} // namespace torvane
