#pragma once
#include "core/content/CarVO.h"
#include "engine/scene/Picture.h"
#include "engine/scene/Template.h"
#include "engine/scene/view/Model.h"

#include <optional>

namespace torvane {

// A card's picture is a small ThreeQuarter.
enum class CarSpriteType { ThreeQuarter, SideView, ShopPack, PopupPack, Card };

// Pictures and models of cars by the ids of cars and liveries. Files name a car's liveries by letters, from A. What is
// missing is replaced by the default car.
class CarResourcesLoader {
public:
    // Of a car, which shows its first livery, or of one livery.
    static std::shared_ptr<const Picture> GetSpriteById(CarSpriteType type, std::optional<int> id);
    static std::shared_ptr<const Picture> GetSpriteById(CarSpriteType type, const std::string& id);
    static std::string GetDefault(CarSpriteType type);

    static std::shared_ptr<const Model> Get3DModelPrefab(std::optional<int> carId);
    static std::shared_ptr<const Model> Get3DModelPrefab(const CarVO& car);
    static std::shared_ptr<const Model> GetDefault3DModel();
    // Whether the car can be shown in that livery without a pause. The first question begins to get it ready.
    static bool IsReady(const CarVO& car, int index);
    // What the paint of a model looks like; none where there is no such livery.
    static std::shared_ptr<const Picture> GetLivery(const CarVO& car, int index);

    // The emblem of the team that builds the car; none when it has none.
    static std::shared_ptr<const Picture> GetLogo(int carId);

    // Of a livery that is sold for money or comes as a present; empty for all others.
    static std::string LiveryName(int liveryId);

    static char IndexToLiveryLetter(int index) { return static_cast<char>('A' + index); }
    // Of a livery's id; "A" for everything else.
    static char GetLiveryLetter(const std::string& liveryId);
};

} // namespace torvane
