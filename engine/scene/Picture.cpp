/*
 * Keeps a picture either as the encoded bytes of its file or as plain pixels, and gives out pixels
 * with four bytes each in both cases. Read takes just the size from the header, and Pixels does
 * the decoding when it's asked. The stb functions are compiled into this unit as static ones.
 */
#include "engine/scene/Picture.h"

#include <stdexcept>

#pragma clang diagnostic push
#pragma clang diagnostic ignored "-Weverything"
#define STB_IMAGE_IMPLEMENTATION
#define STB_IMAGE_STATIC
#define STBI_ONLY_PNG
#define STBI_ONLY_JPEG
#include <stb/stb_image.h>
#define STB_IMAGE_WRITE_IMPLEMENTATION
#define STB_IMAGE_WRITE_STATIC
#include <stb/stb_image_write.h>
#pragma clang diagnostic pop

namespace torvane {
namespace {

const stbi_uc* Bytes(const std::string& text) { return reinterpret_cast<const stbi_uc*>(text.data()); }

} // namespace

std::shared_ptr<const Picture> Picture::Read(const std::string& path, std::string bytes) {
    auto picture = std::make_shared<Picture>();
    int channels = 0;
    // Empty bytes fail here too, so a picture that was read has bytes, and Pixels can tell the two
    // kinds apart by that.
    if (!stbi_info_from_memory(Bytes(bytes), static_cast<int>(bytes.size()), &picture->m_width, &picture->m_height,
                               &channels)) {
        throw std::runtime_error(path + " is no picture");
    }
    picture->m_path = path;
    picture->m_bytes = std::move(bytes);
    return picture;
}

std::shared_ptr<const Picture> Picture::FromPixels(int width, int height, std::vector<uint8_t> pixels) {
    auto picture = std::make_shared<Picture>();
    picture->m_width = width;
    picture->m_height = height;
    picture->m_pixels = std::move(pixels);
    return picture;
}

// Has a size but no pixels, so Pixels gives an empty list.
std::shared_ptr<const Picture> Picture::ForCamera(int width, int height) { return FromPixels(width, height, {}); }

std::vector<uint8_t> Picture::Pixels() const {
    if (m_bytes.empty()) return m_pixels;
    int width = 0;
    int height = 0;
    int channels = 0;
    stbi_uc* decoded =
        stbi_load_from_memory(Bytes(m_bytes), static_cast<int>(m_bytes.size()), &width, &height, &channels, 4);
    if (!decoded) throw std::runtime_error(m_path + " is a damaged picture");
    std::vector<uint8_t> pixels(decoded, decoded + static_cast<size_t>(width) * static_cast<size_t>(height) * 4);
    stbi_image_free(decoded);
    return pixels;
}

std::string EncodePng(int width, int height, const std::vector<uint8_t>& pixels) {
    std::string png;
    stbi_write_png_to_func(
        [](void* target, void* data, int size) {
            static_cast<std::string*>(target)->append(static_cast<char*>(data), static_cast<size_t>(size));
        },
        &png, width, height, 4, pixels.data(), width * 4);
    return png;
}

} // namespace torvane
