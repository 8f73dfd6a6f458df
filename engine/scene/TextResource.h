#pragma once
#include <memory>
#include <string>

namespace torvane {

// A data file as it stands.
struct TextResource {
    static constexpr const char* kEndings[] = {".json"};
    static std::shared_ptr<const TextResource> Read(const std::string& path, const std::string& bytes) {
        return std::make_shared<const TextResource>(TextResource{path, bytes});
    }

    // Without ending.
    std::string path;
    std::string text;
};

} // namespace torvane
