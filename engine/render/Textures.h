#pragma once
#include "engine/render/Owned.h"
#include "engine/scene/Picture.h"

#include <filament/Texture.h>
#include <unordered_map>

namespace torvane {

// The pictures on the graphics processor, each uploaded once and kept while somebody has the picture.
class Textures {
public:
    explicit Textures(filament::Engine& engine);

    enum class Use {
        // Lit: the colours are turned into light when they're read.
        Surface,
        // Shown as stored.
        Screen,
    };
    // White for none.
    filament::Texture* Get(const std::shared_ptr<const Picture>& picture, Use use);
    // A direction instead of a colour; straight up for none.
    filament::Texture* GetNormal(const std::shared_ptr<const Picture>& picture);

    // Lets go of what nobody has any more.
    void Sweep();

private:
    struct Entry {
        std::weak_ptr<const Picture> picture;
        Owned<filament::Texture> texture;
    };
    using Entries = std::unordered_map<const Picture*, Entry>;

    filament::Texture* Find(Entries& entries, const std::shared_ptr<const Picture>& picture, bool isLight);
    Owned<filament::Texture> Make(const Picture& picture, bool isLight) const;

    filament::Engine& m_engine;
    Entries m_surfaces;
    Entries m_screens;
    std::shared_ptr<const Picture> m_white;
    std::shared_ptr<const Picture> m_flat;
};

} // namespace torvane
