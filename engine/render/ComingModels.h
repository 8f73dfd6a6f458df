#pragma once
#include "engine/render/Background.h"
#include "engine/scene/view/GltfReader.h"

namespace torvane {

// Models that are read beside the game, before somebody loads them.
class ComingModels {
public:
    explicit ComingModels(Background& background) : m_background(background) {}

    // Whether loading it takes no time any more; begins with it if not.
    bool IsLoaded(const std::string& path);

private:
    Background& m_background;
    std::map<std::string, std::future<std::shared_ptr<GltfReader>>> m_readings;
};

} // namespace torvane
