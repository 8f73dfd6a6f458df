#pragma once
#include <functional>
#include <string>

namespace torvane {

// Gets pictures and models ready beside the game, so that none comes late or holds up a frame when a screen shows it:
//
//     co_await Until([&] { return preparation.IsModelReady("Prefabs/3DModels/Cars/Falcon"); });
//
// The first question begins with it. Where nothing is drawn, or every frame has to be whole, all is ready at once.
class Preparation {
public:
    bool IsPictureReady(const std::string& path) const { return !m_source.picture || m_source.picture(path); }
    // One that a model wears.
    bool IsPaintReady(const std::string& path) const { return !m_source.paint || m_source.paint(path); }
    bool IsModelReady(const std::string& path) const { return !m_source.model || m_source.model(path); }

    struct Source {
        std::function<bool(const std::string& path)> picture;
        std::function<bool(const std::string& path)> paint;
        std::function<bool(const std::string& path)> model;
    };
    void SetSource(Source source) { m_source = std::move(source); }

private:
    Source m_source;
};

} // namespace torvane
