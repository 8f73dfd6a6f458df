/*
 * Finds a car's side picture and sets the light moving that marks a line.
 */
#include "race/entry/screens/ResultLook.h"

#include "core/kinds/LiveryId.h"
#include "engine/ui/Motion.h"
#include "garage/cars/CarResourcesLoader.h"

namespace torvane {

std::shared_ptr<const Picture> CarPicture(const RaceResultEntry& car) {
    // The entry's livery 0 is asked for as 1.
    return CarResourcesLoader::GetSpriteById(CarSpriteType::SideView, LiveryIdOf(car.CarId, car.CarLivery + 1));
}

void RunLightOver(const Rectangle& line, Rectangle& light) {
    constexpr float kSeconds = 2.4f;
    light.Object().SetActive(true);
    // The line's width plus the light's own; -1 repeats it without end.
    MoveTo(light, {line.size.x + light.size.x, 0}, kSeconds).SetEase(Ease::InOutCubic).SetLoops(-1);
}

} // namespace torvane
