#pragma once
#include "engine/render/Background.h"
#include "engine/render/Owned.h"
#include "engine/scene/Picture.h"

#include <filament/Texture.h>
#include <unordered_map>

namespace torvane {

// The pictures on the graphics processor, each uploaded once and kept while somebody has the picture. They are decoded
// beside the game, which goes on meanwhile.
class Textures {
public:
    Textures(filament::Engine& engine, Background& background);

    // Waits for each picture that is asked for, so that nothing is missing in what is drawn.
    bool isPatient = false;

    enum class Use {
        // Lit: the colours are turned into light when they're read.
        Surface,
        // Shown as stored.
        Screen,
    };
    // White for no picture, and clear for one that isn't there yet.
    filament::Texture* Get(const std::shared_ptr<const Picture>& picture, Use use);
    // Whether it is there; begins with it if not.
    bool IsReady(const std::shared_ptr<const Picture>& picture, Use use);
    // A direction instead of a colour; straight up for none.
    filament::Texture* GetNormal(const std::shared_ptr<const Picture>& picture);

    // Lets go of what nobody has any more.
    void Sweep();

private:
    struct Entry {
        std::weak_ptr<const Picture> picture;
        // None until the pixels have come.
        Owned<filament::Texture> texture;
        std::future<std::vector<uint8_t>> pixels;
    };
    using Entries = std::unordered_map<const Picture*, Entry>;

    // What a camera draws is one texture, whoever shows it.
    static bool IsLight(const Picture& picture, Use use) { return use == Use::Surface && !picture.IsForCamera(); }
    filament::Texture* Find(const std::shared_ptr<const Picture>& picture, bool isLight);
    Owned<filament::Texture> Make(const Picture& picture, std::vector<uint8_t> pixels, bool isLight) const;

    filament::Engine& m_engine;
    Background& m_background;
    Entries m_surfaces;
    Entries m_screens;
    std::shared_ptr<const Picture> m_white;
    std::shared_ptr<const Picture> m_flat;
    std::shared_ptr<const Picture> m_clear;
};

} // namespace torvane
