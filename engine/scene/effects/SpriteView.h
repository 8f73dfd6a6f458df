#pragma once
#include "engine/base/Color.h"
#include "engine/scene/Picture.h"
#include "engine/scene/view/ActiveList.h"

namespace torvane {

// A picture in the world, upright in its object's x and y.
class SpriteView : public Listed<SpriteView> {
public:
    std::shared_ptr<const Picture> picture;
    Color color;
    Vector2 size{1, 1};
    bool glows = false;
    // Turns to the camera.
    bool facesCamera = false;
    // Of its colour's, for whoever doesn't know the colour.
    float opacity = 1;
    MEMBERS(picture, color, size, glows, facesCamera, opacity)
};

} // namespace torvane
