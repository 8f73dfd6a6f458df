#include "engine/render/Textures.h"

#include "engine/render/Upload.h"

namespace torvane {

using filament::Texture;

Textures::Textures(filament::Engine& engine)
    : m_engine(engine),
      m_white(Picture::FromPixels(1, 1, {255, 255, 255, 255})),
      m_flat(Picture::FromPixels(1, 1, {128, 128, 255, 255})) {}

Texture* Textures::Get(const std::shared_ptr<const Picture>& picture, Use use) {
    // What a camera draws is one texture, whoever shows it.
    const bool isSurface = use == Use::Surface && !(picture && picture->IsForCamera());
    return Find(isSurface ? m_surfaces : m_screens, picture ? picture : m_white, isSurface);
}

Texture* Textures::GetNormal(const std::shared_ptr<const Picture>& picture) {
    return Find(m_screens, picture ? picture : m_flat, false);
}

Texture* Textures::Find(Entries& entries, const std::shared_ptr<const Picture>& picture, bool isLight) {
    Entry& entry = entries[picture.get()];
    if (entry.picture.expired()) entry = {picture, Make(*picture, isLight)};
    return entry.texture.get();
}

Owned<Texture> Textures::Make(const Picture& picture, bool isLight) const {
    const auto width = static_cast<uint32_t>(picture.Width());
    const auto height = static_cast<uint32_t>(picture.Height());
    auto builder = Texture::Builder().width(width).height(height);
    if (picture.IsForCamera()) {
        builder.usage(Texture::Usage::COLOR_ATTACHMENT | Texture::Usage::SAMPLEABLE);
        return Own(m_engine, builder.format(Texture::InternalFormat::RGBA8).build(m_engine));
    }
    const auto levels = static_cast<uint8_t>(std::bit_width(std::max(width, height)));
    builder.levels(levels).format(isLight ? Texture::InternalFormat::SRGB8_A8 : Texture::InternalFormat::RGBA8);
    auto texture = Own(m_engine, builder.build(m_engine));
    texture->setImage(m_engine, 0, UploadPixels(picture.Pixels(), Texture::Format::RGBA, Texture::Type::UBYTE));
    if (levels > 1) texture->generateMipmaps(m_engine);
    return texture;
}

void Textures::Sweep() {
    const auto isGone = [](const auto& entry) { return entry.second.picture.expired(); };
    std::erase_if(m_surfaces, isGone);
    std::erase_if(m_screens, isGone);
}

} // namespace torvane
