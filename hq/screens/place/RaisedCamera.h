#pragma once
#include "engine/scene/view/VirtualCamera.h"

namespace torvane {

// Gives the picture to a virtual camera for as long as this lives.
class RaisedCamera {
public:
    explicit RaisedCamera(VirtualCamera& camera) : m_camera(camera), m_restPriority(camera.priority) {
        constexpr int kAboveAll = 15;
        camera.priority = kAboveAll;
    }
    ~RaisedCamera() {
        if (m_camera) m_camera->priority = m_restPriority;
    }
    RaisedCamera(const RaisedCamera&) = delete;
    RaisedCamera& operator=(const RaisedCamera&) = delete;

private:
    Ref<VirtualCamera> m_camera;
    int m_restPriority;
};

} // namespace torvane
