#pragma once
#include "core/content/CircuitVO.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

namespace torvane {

// Shows where a race is held. Layouts leave out what they have no room for.
class CircuitPlate : public Component {
public:
    void Show(const CircuitVO& circuit);

    // The place from its track, and its course seen from above.
    Ref<Image> view;
    Ref<Image> map;
    // Of its country.
    Ref<Image> flag;
    Ref<Label> place;
    Ref<Label> laps;
    MEMBERS(view, map, flag, place, laps)
};

} // namespace torvane
