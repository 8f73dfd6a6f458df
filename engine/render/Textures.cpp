/*
 * Makes Filament textures from pictures and caches them by the picture's address, in one table for
 * colours that are turned into light and one for those read as stored. Find uploads raw pixels at
 * once but has encoded ones decoded in the background; until they arrive, Get and GetNormal fall
 * back to one-pixel pictures.
 */
#include "engine/render/Textures.h"

#include "engine/render/Upload.h"
#include "engine/scene/Failure.h"

namespace torvane {

using filament::Texture;

Textures::Textures(filament::Engine& engine, Background& background)
    : m_engine(engine),
      m_background(background),
      m_white(Picture::FromPixels(1, 1, {255, 255, 255, 255})),
      m_flat(Picture::FromPixels(1, 1, {128, 128, 255, 255})),
      m_clear(Picture::FromPixels(1, 1, {0, 0, 0, 0})) {}

Texture* Textures::Get(const std::shared_ptr<const Picture>& picture, Use use) {
    const std::shared_ptr<const Picture>& wanted = picture ? picture : m_white;
    Texture* texture = Find(wanted, IsLight(*wanted, use));
    return texture ? texture : Find(m_clear, false);
}

bool Textures::IsReady(const std::shared_ptr<const Picture>& picture, Use use) {
    return !picture || Find(picture, IsLight(*picture, use));
}

Texture* Textures::GetNormal(const std::shared_ptr<const Picture>& picture) {
    Texture* texture = picture ? Find(picture, false) : nullptr;
    return texture ? texture : Find(m_flat, false);
}

Texture* Textures::Find(const std::shared_ptr<const Picture>& picture, bool isLight) {
    Entry& entry = (isLight ? m_surfaces : m_screens)[picture.get()];
    // Also true when a new picture has got the address of a gone one that Sweep hasn't removed
    // yet.
    if (entry.picture.expired()) {
        entry = {.picture = picture};
        if (picture->IsEncoded()) {
            // The task holds the picture by its own shared pointer, so it outlives the decoding
            // even if everybody else lets go.
            entry.pixels = m_background.Run([picture] { return picture->Pixels(); });
        } else {
            entry.texture = Make(*picture, picture->Pixels(), isLight);
        }
    }
    // Taking the result with get() empties the future, so this runs once for each decoding, even a
    // failed one. When patient, get() blocks until the pixels come.
    if (entry.pixels.valid() && (isPatient || HasArrived(entry.pixels))) {
        // What is damaged is reported once, and nothing is shown in its place.
        entry.texture = Make(*m_clear, m_clear->Pixels(), isLight);
        Guarded(picture->Path(), [&] { entry.texture = Make(*picture, entry.pixels.get(), isLight); });
    }
    return entry.texture.get();
}

Owned<Texture> Textures::Make(const Picture& picture, std::vector<uint8_t> pixels, bool isLight) const {
    const auto width = static_cast<uint32_t>(picture.Width());
    const auto height = static_cast<uint32_t>(picture.Height());
    auto builder = Texture::Builder().width(width).height(height);
    // A camera fills this one, so the pixels are left aside and no smaller levels are made.
    if (picture.IsForCamera()) {
        builder.usage(Texture::Usage::COLOR_ATTACHMENT | Texture::Usage::SAMPLEABLE);
        return Own(m_engine, builder.format(Texture::InternalFormat::RGBA8).build(m_engine));
    }
    // Enough levels to get down to one pixel: a longer side of 300 has a bit width of 9, for 300,
    // 150, 75, 37, 18, 9, 4, 2 and 1.
    const auto levels = static_cast<uint8_t>(std::bit_width(std::max(width, height)));
    builder.levels(levels).format(isLight ? Texture::InternalFormat::SRGB8_A8 : Texture::InternalFormat::RGBA8);
    auto texture = Own(m_engine, builder.build(m_engine));
    texture->setImage(m_engine, 0, UploadPixels(std::move(pixels), Texture::Format::RGBA, Texture::Type::UBYTE));
    if (levels > 1) texture->generateMipmaps(m_engine);
    return texture;
}

void Textures::Sweep() {
    const auto isGone = [](const auto& entry) { return entry.second.picture.expired(); };
    std::erase_if(m_surfaces, isGone);
    std::erase_if(m_screens, isGone);
}

} // namespace torvane
