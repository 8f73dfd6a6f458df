/*
 * Looks for a picture by its bare name in a fixed list of folders and returns the first that is
 * found.
 */
#include "ui/common/SpritePackerService.h"

#include "engine/scene/Resources.h"
#include "engine/scene/World.h"

namespace torvane::SpritePackerService {

std::shared_ptr<const Picture> GetSprite(std::string_view name) {
    Resources& resources = System<Resources>();
    // A name lies in one of them alone.
    for (const char* folder :
         {"Inventory/", "Inventory/Transparent/", "Inventory/Buildings/", "Inventory/TeamsLogos/"}) {
        // For "1014" it tries "Inventory/1014" first, then "Inventory/Transparent/1014" and so on.
        if (auto picture = resources.Find<Picture>(std::string(folder).append(name))) return picture;
    }
    return nullptr;
}

} // namespace torvane::SpritePackerService
