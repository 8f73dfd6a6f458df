/*
 * Holds the compiled materials as bytes inside the program and builds the renderer's objects from
 * them. Get looks a name up in the table only when its slot in the map is still empty, and later
 * calls give the same material. A new material needs both an array and a row in the table.
 */
#include "engine/render/CompiledMaterials.h"

#include <stdexcept>

namespace torvane {
namespace {

// The build has to provide each included file as a list of numbers, which becomes the array's
// content.
constexpr uint8_t kUi[] = {
#include <materials/ui.inc>
};
constexpr uint8_t kText[] = {
#include <materials/text.inc>
};
constexpr uint8_t kLens[] = {
#include <materials/lens.inc>
};
constexpr uint8_t kStandard[] = {
#include <materials/standard.inc>
};
constexpr uint8_t kCutout[] = {
#include <materials/cutout.inc>
};
constexpr uint8_t kPaint[] = {
#include <materials/paint.inc>
};
constexpr uint8_t kLiverySwitcher[] = {
#include <materials/liverySwitcher.inc>
};
constexpr uint8_t kBuildingSwitcher[] = {
#include <materials/buildingSwitcher.inc>
};
constexpr uint8_t kGlass[] = {
#include <materials/glass.inc>
};
constexpr uint8_t kRoad[] = {
#include <materials/road.inc>
};
constexpr uint8_t kGrass[] = {
#include <materials/grass.inc>
};
constexpr uint8_t kUnlit[] = {
#include <materials/unlit.inc>
};
constexpr uint8_t kGlow[] = {
#include <materials/glow.inc>
};

constexpr uint8_t kStandardWithHoles[] = {
#include <materials/standardWithHoles.inc>
};
constexpr uint8_t kPaintWithHoles[] = {
#include <materials/paintWithHoles.inc>
};
constexpr uint8_t kGlassWithHoles[] = {
#include <materials/glassWithHoles.inc>
};

// Only points to a name and an array; both last as long as the program.
struct Package {
    std::string_view name;
    std::span<const uint8_t> bytes;
};
// The names must match what callers ask for letter by letter. With two equal ones the first would
// win.
constexpr Package kPackages[] = {{"ui", kUi},
                                 {"text", kText},
                                 {"lens", kLens},
                                 {"standard", kStandard},
                                 {"cutout", kCutout},
                                 {"paint", kPaint},
                                 {"liverySwitcher", kLiverySwitcher},
                                 {"buildingSwitcher", kBuildingSwitcher},
                                 {"glass", kGlass},
                                 {"road", kRoad},
                                 {"grass", kGrass},
                                 {"unlit", kUnlit},
                                 {"glow", kGlow},
                                 {"standardWithHoles", kStandardWithHoles},
                                 {"paintWithHoles", kPaintWithHoles},
                                 {"glassWithHoles", kGlassWithHoles}};

} // namespace

filament::Material& CompiledMaterials::Get(std::string_view name) {
    // Makes an empty slot for a new name. The map keeps the view itself as its key, so the
    // characters behind it must live as long as the map, as those of a literal do.
    Owned<filament::Material>& material = m_materials[name];
    if (!material) {
        const auto package = std::ranges::find(kPackages, name, &Package::name);
        // The empty slot stays behind, so asking again searches again and throws again.
        if (package == std::end(kPackages)) throw std::logic_error("no material " + std::string(name));
        material =
            Own(m_engine,
                filament::Material::Builder().package(package->bytes.data(), package->bytes.size()).build(m_engine));
    }
    return *material;
}

} // namespace torvane
