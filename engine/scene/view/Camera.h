#pragma once
#include "engine/base/Color.h"
#include "engine/base/Rect.h"
#include "engine/scene/Picture.h"
#include "engine/scene/view/ActiveList.h"
#include "engine/scene/view/Box.h"
#include "engine/scene/view/Ray.h"

#include <array>

namespace torvane {

// Shows the world from its object's place, on the screen or in a picture. Cameras are drawn in the order of their
// depth.
class Camera : public Listed<Camera> {
public:
    enum class Background { Sky, Color, Nothing };
    static constexpr int kLayers = 32;

    bool orthographic = false;
    // From the lower to the upper edge, in degrees.
    float fieldOfView = 60;
    // Half the height of what an orthographic camera shows.
    float orthographicSize = 5;
    // Both are measured from side to side instead, so that what stands in the picture is equally wide on a phone and a
    // tablet.
    bool keepsWidth = false;
    float nearClip = 0.3f;
    float farClip = 1000;
    float depth = 0;
    // One bit for each layer that it shows.
    uint32_t cullingMask = UINT32_MAX;
    Background background = Background::Sky;
    Color backgroundColor{0.05f, 0.06f, 0.08f, 1};
    // The part of the screen or picture that it fills, from 0 to 1.
    Rect viewport{0, 0, 1, 1};
    // Draws while the scenes' cameras are off too: for a show that comes above a screen.
    bool isForShow = false;
    MEMBERS(orthographic, fieldOfView, orthographicSize, keepsWidth, nearClip, farClip, depth, cullingMask, background,
            backgroundColor, viewport, isForShow)

    // It draws into this picture instead of the screen; see Picture::ForCamera.
    std::shared_ptr<const Picture> target;
    // Beyond this distance from the camera a layer isn't shown; 0 for the far clip.
    std::array<float, kLayers> layerDistances{};

    // The place on the screen or in the target, in pixels from its lower left corner.
    Rect PixelRect() const;
    float Aspect() const;

    // x and y from 0 to 1 across its viewport, z the distance ahead; negative for what lies behind.
    Vector3 WorldToViewport(Vector3 point) const;
    // The same in pixels.
    Vector3 WorldToScreen(Vector3 point) const;
    Vector3 ViewportToWorld(Vector3 point) const;
    Ray ViewportPointToRay(Vector2 point) const;
    Ray ScreenPointToRay(Vector2 pixel) const;

    bool ShowsLayer(int layer) const { return cullingMask >> layer & 1; }
    // Whether the box is near enough for a camera that shows its layer.
    bool Reaches(const Box& box, int layer) const;
    // Whether any of it lies in the picture too.
    bool Sees(const Box& box, int layer) const;
    // How much of the height of its picture something of that radius takes.
    float ShareOfHeight(Vector3 center, float radius) const;
    // Half the width and height of what it shows at that distance ahead.
    Vector2 HalfSize(float distance) const;
    // The field of view, in degrees, that shows so many times as much of a distant wall.
    static float Widen(float fieldOfView, float times);
};

// What scenes show is off while anybody holds this: screens that cover the picture take it, and give it back when they
// close.
class SceneCamerasOff {
public:
    SceneCamerasOff();
    ~SceneCamerasOff();
    SceneCamerasOff(const SceneCamerasOff&) = delete;
    SceneCamerasOff& operator=(const SceneCamerasOff&) = delete;

    static bool IsHeld();

private:
    struct Count {
        int holders = 0;
    };
};

} // namespace torvane
