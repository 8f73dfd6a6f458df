/*
 * Turns the ids of cars and liveries into paths and loads the pictures and models found there. The
 * length of an id tells a car from a livery, and a livery's number becomes the letter at the end
 * of its file name. Sprites and models are first searched for by the car's name and replaced by a
 * default when that finds nothing. Nothing is kept here: the systems for contents, resources,
 * preparation and texts hold all state.
 */
#include "garage/cars/CarResourcesLoader.h"

#include "core/content/RacingContent.h"
#include "core/kinds/LiveryId.h"
#include "engine/base/Texts.h"
#include "engine/scene/Resources.h"
#include "engine/scene/view/Preparation.h"

namespace torvane {
namespace {

constexpr const char* kModels = "Prefabs/3DModels/Cars/";
constexpr const char* kDefaultModel = "Default";
// An id of four digits, such as 1002, is a car; one of six is a livery. Other lengths are no id at
// all.
constexpr size_t kCarDigits = 4;
constexpr size_t kLiveryDigits = 6;

const char* FolderOf(CarSpriteType type) {
    switch (type) {
        case CarSpriteType::ThreeQuarter: return "Pictures/Car3_4Views/";
        case CarSpriteType::SideView: return "Pictures/CarSideViews/";
        case CarSpriteType::ShopPack: return "Pictures/ShopPack/";
        case CarSpriteType::PopupPack: return "Pictures/PopupPack/";
        case CarSpriteType::Card: return "Pictures/CarCards/";
    }
    return "";
}

template <class T>
std::shared_ptr<const T> Load(const std::string& path) {
    return System<Resources>().Load<T>(path);
}

const CarModel& Cars() { return System<RacingContent>().cars; }

// For a car named X, index 1 leads to "Prefabs/3DModels/Cars/Liveries/X_B". Loading and
// preparation share this path, so what was made ready is what gets loaded.
std::string LiveryPath(const CarVO& car, int index) {
    return std::string(kModels) + "Liveries/" + car.Name + '_' + CarResourcesLoader::IndexToLiveryLetter(index);
}

} // namespace

std::shared_ptr<const Picture> CarResourcesLoader::GetSpriteById(CarSpriteType type, std::optional<int> id) {
    // No id becomes an empty text, whose length fits neither kind, and so ends at the default
    // picture.
    return GetSpriteById(type, id ? std::to_string(*id) : "");
}

std::shared_ptr<const Picture> CarResourcesLoader::GetSpriteById(CarSpriteType type, const std::string& id) {
    if (id.size() == kCarDigits || id.size() == kLiveryDigits) {
        // A text of either length must be a number, as std::stoi throws where it finds none.
        const int carId = id.size() == kCarDigits ? std::stoi(id) : CarOfLivery(std::stoi(id));
        if (Cars().Exists(carId)) {
            const std::string name = FolderOf(type) + Cars().Get(carId).Name + '_' + GetLiveryLetter(id);
            // A livery without a picture of its own gets the default one, not that of the car's
            // first livery.
            if (auto picture = System<Resources>().Find<Picture>(name)) return picture;
        }
    }
    return Load<Picture>(GetDefault(type));
}

std::string CarResourcesLoader::GetDefault(CarSpriteType type) { return std::string(FolderOf(type)) + "Default"; }

std::shared_ptr<const Model> CarResourcesLoader::Get3DModelPrefab(std::optional<int> carId) {
    // Both a missing id and one that no car has give the default model.
    return carId && Cars().Exists(*carId) ? Get3DModelPrefab(Cars().Get(*carId)) : GetDefault3DModel();
}

std::shared_ptr<const Model> CarResourcesLoader::Get3DModelPrefab(const CarVO& car) {
    if (auto model = System<Resources>().Find<Model>(kModels + car.Name)) return model;
    return GetDefault3DModel();
}

std::shared_ptr<const Model> CarResourcesLoader::GetDefault3DModel() {
    return Load<Model>(std::string(kModels) + kDefaultModel);
}

std::shared_ptr<const Picture> CarResourcesLoader::GetLivery(const CarVO& car, int index) {
    return Load<Picture>(LiveryPath(car, index));
}

bool CarResourcesLoader::IsReady(const CarVO& car, int index) {
    const Preparation& preparation = System<Preparation>();
    // Both begin at once.
    const bool hasModel = preparation.IsModelReady(kModels + car.Name);
    // The model was asked about beforehand because && skips its right side when the left is false.
    // Asked there, the model's preparation would wait until the paint was ready.
    return preparation.IsPaintReady(LiveryPath(car, index)) && hasModel;
}

std::shared_ptr<const Picture> CarResourcesLoader::GetLogo(int carId) {
    // An unknown car has no team to look up, so callers have to expect null.
    if (!Cars().Exists(carId)) return nullptr;
    return Load<Picture>("Inventory/TeamsLogos/" + Cars().Get(carId).Team);
}

std::string CarResourcesLoader::LiveryName(int liveryId) {
    const std::string key = Format("LiveryName.{0}", liveryId);
    const Texts& texts = System<Texts>();
    // Asks whether the text exists first, so that a livery without a name gives an empty string.
    return texts.Has(key) ? texts.Get(key) : "";
}

char CarResourcesLoader::GetLiveryLetter(const std::string& liveryId) {
    // Liveries are numbered from 1 and letters from index 0: number 3 becomes index 2, which is C.
    // A car's id takes index 0 and so A.
    return IndexToLiveryLetter(liveryId.size() == kLiveryDigits ? NumberOfLivery(std::stoi(liveryId)) - 1 : 0);
}

} // namespace torvane
