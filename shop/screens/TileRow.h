#pragma once
#include "engine/scene/Ref.h"
#include "engine/scene/Template.h"

#include <vector>

namespace torvane {

// The tiles of one part of the shop, in order. Those of the last time are used again where they show the same offer.
// Another one gets a tile of its own, so that the second tap of a hasty finger can't take it.
class TileRow {
public:
    void Begin(SceneObject& parent);
    // The next one, to be filled. It bears its offer's name.
    SceneObject& Add(const std::shared_ptr<const Template>& layout, std::string offer);
    // What is left over goes. Whether there is anything.
    bool End();

private:
    struct Tile {
        std::shared_ptr<const Template> layout;
        Ref<SceneObject> object;
    };

    Ref<SceneObject> m_parent;
    std::vector<Tile> m_tiles;
    size_t m_count = 0;
};

} // namespace torvane
