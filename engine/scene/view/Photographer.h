#pragma once
#include "engine/scene/Picture.h"
#include "engine/scene/System.h"

#include <functional>

namespace torvane {

class Camera;

// Takes single pictures of what a camera sees at that moment, whether or not it's enabled. Where nothing is drawn, the
// picture has its size and no content.
class Photographer {
public:
    std::shared_ptr<const Picture> Take(Camera& camera, int width, int height) const {
        return m_take ? m_take(camera, width, height) : Picture::ForCamera(width, height);
    }

    using Function = std::function<std::shared_ptr<const Picture>(Camera& camera, int width, int height)>;
    void SetSource(Function take) { m_take = std::move(take); }

private:
    Function m_take;
};

} // namespace torvane
