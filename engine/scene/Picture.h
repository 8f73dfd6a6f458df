#pragma once
#include "engine/base/Vector2.h"

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

namespace torvane {

// A picture: from a file, from pixels made at run time, or one that a camera draws every frame. Its size is known
// without decoding it, so that layouts come out alike where nothing is drawn.
class Picture {
public:
    static constexpr const char* kEndings[] = {".png", ".jpg"};
    // Throws for what is no PNG or JPEG file.
    static std::shared_ptr<const Picture> Read(const std::string& path, std::string bytes);
    // Red, green, blue and opacity, a byte each, the top row first.
    static std::shared_ptr<const Picture> FromPixels(int width, int height, std::vector<uint8_t> pixels);
    // For a camera to draw into.
    static std::shared_ptr<const Picture> ForCamera(int width, int height);

    int Width() const { return m_width; }
    int Height() const { return m_height; }
    Vector2 Size() const { return {static_cast<float>(m_width), static_cast<float>(m_height)}; }
    bool IsForCamera() const { return m_bytes.empty() && m_pixels.empty(); }
    // Whether Pixels has to decode them first, which takes a while. Any thread may call it.
    bool IsEncoded() const { return !m_bytes.empty(); }
    const std::string& Path() const { return m_path; }

    // Decoded, as FromPixels takes them; empty for a camera's picture.
    std::vector<uint8_t> Pixels() const;

private:
    std::string m_path;
    std::string m_bytes;
    std::vector<uint8_t> m_pixels;
    int m_width = 0;
    int m_height = 0;
};

// A PNG file of such pixels.
std::string EncodePng(int width, int height, const std::vector<uint8_t>& pixels);

} // namespace torvane
