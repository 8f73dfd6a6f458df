#pragma once
#include "engine/ui/Image.h"
#include "garage/cars/CarResourcesLoader.h"

namespace torvane {

// A livery on its car, with the sign of the make.
class LiveryView : public Component {
public:
    void Show(int32_t liveryId, CarSpriteType view = CarSpriteType::ThreeQuarter);

    Ref<Image> livery;
    Ref<Image> brand;
    MEMBERS(livery, brand)
};

} // namespace torvane
