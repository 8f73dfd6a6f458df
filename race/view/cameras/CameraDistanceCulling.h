#pragma once
#include "engine/scene/view/Camera.h"

namespace torvane {

// Small things that are far away aren't worth drawing: each layer has its distance, which grows as the camera zooms
// out.
class CameraDistanceCulling : public Component {
public:
    void OnEnabled() override { UpdateZoom(m_normalizedZoom); }
    void OnDisabled() override { Object().Get<Camera>()->layerDistances = {}; }
    // From 0 for the nearest view to 1.
    void UpdateZoom(float normalizedZoom);

    // Metres by layer, at the nearest view; 0 for no limit.
    std::vector<float> cullDistances;
    float zoomScaleFactor = 2;
    MEMBERS(cullDistances, zoomScaleFactor)

private:
    float m_normalizedZoom = 0;
};

} // namespace torvane
