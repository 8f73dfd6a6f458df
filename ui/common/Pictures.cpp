#include "ui/common/Pictures.h"

#include "engine/scene/Resources.h"
#include "engine/scene/World.h"

namespace torvane {
namespace {

std::shared_ptr<const Picture> LoadOr(const char* standIn, const std::string& path) {
    auto& resources = World::Current().System<Resources>();
    const auto picture = resources.Load<Picture>(path);
    return picture ? picture : resources.Load<Picture>(standIn);
}

} // namespace

std::shared_ptr<const Picture> FlagPicture(std::string_view country) {
    return LoadOr("Flags/_generic", "Flags/" + std::string(country));
}

std::shared_ptr<const Picture> CardPicture(int id) {
    return LoadOr("Inventory/Unknown", "Inventory/" + std::to_string(id));
}

std::shared_ptr<const Picture> PersonPicture(int id) {
    return LoadOr("Inventory/Transparent/Unknown", "Inventory/Transparent/" + std::to_string(id) + "_trans");
}

} // namespace torvane
