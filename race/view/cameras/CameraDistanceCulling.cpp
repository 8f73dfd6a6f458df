/*
 * Scales each layer's distance with the zoom, and remembers the zoom even while inactive, so that
 * OnEnabled can apply it.
 */
#include "race/view/cameras/CameraDistanceCulling.h"

#include "engine/scene/ComponentClass.h"

namespace torvane {

COMPONENT(CameraDistanceCulling)

void CameraDistanceCulling::UpdateZoom(float normalizedZoom) {
    m_normalizedZoom = normalizedZoom;
    if (!IsActive()) return;
    auto& distances = Object().Get<Camera>()->layerDistances;
    for (size_t i = 0; i < std::min(cullDistances.size(), distances.size()); ++i) {
        // With a factor of 2, 50 m become 100 m at zoom 0.5; 0 stays 0.
        distances[i] = cullDistances[i] * (1 + zoomScaleFactor * normalizedZoom);
    }
}

} // namespace torvane
