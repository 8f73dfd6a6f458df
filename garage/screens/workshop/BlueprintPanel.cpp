/*
 * Shows a blueprint count against its threshold as text, as the filled part of a picture and as
 * coloured pieces. Each number passes through ShowCount, either once or step by step from a tween.
 */
#include "garage/screens/workshop/BlueprintPanel.h"

#include "core/content/RacingContent.h"
#include "engine/base/Format.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/Resources.h"
#include "engine/scene/motion/Tween.h"
#include "garage/cars/CarResourcesLoader.h"
#include "garage/rules/GarageManager.h"

namespace torvane {

COMPONENT(BlueprintPanel)

void BlueprintPanel::Show(const Item& car, int32_t more) {
    // Stops a count that still runs, which would go on writing an earlier car's numbers.
    KillTweens(*this);
    const std::string name = System<RacingContent>().cars.Get(car.Id()).Name;
    drawing->picture = System<Resources>().Load<Picture>("Pictures/Cards/Drawings/Side/" + name);
    built->picture =
        CarResourcesLoader::GetSpriteById(CarSpriteType::SideView, System<GarageManager>().LiveryOf(car.Id()));
    ShowCount(car.Count(), more, car.CardThreshold);
}

void BlueprintPanel::CountUp(const Item& car, int32_t added, float seconds) {
    // The car already holds the added ones: with 10 now and 3 added, the count starts at 7.
    const int32_t before = car.Count() - added;
    Show(car);
    ShowCount(before, 0, car.CardThreshold);
    // The threshold is copied, as the tween may outlive the reference to the car.
    Tween(*this, seconds, [this, before, added, threshold = car.CardThreshold](float way) {
        ShowCount(before + static_cast<int32_t>(std::lround(way * static_cast<float>(added))), 0, threshold);
    });
}

void BlueprintPanel::ShowCount(int32_t count, int32_t more, int32_t threshold) {
    // Where the car begins and ends in its picture.
    constexpr float kTail = 0.04f;
    constexpr float kNose = 0.955f;
    const float share = std::min(1.0f, static_cast<float>(count) / static_cast<float>(std::max(1, threshold)));
    // Half of the threshold fills 0.4975 of the picture; only a full count fills it to 1.
    built->fillAmount = share >= 1 ? 1 : std::lerp(kTail, kNose, share);
    ratioValue->SetText(std::to_string(count));
    ratioMax->SetText(Format("/{0}", threshold));
    if (gain) gain->SetText(more > 0 ? Format("+{0}", more) : "");
    for (size_t i = 0; i < pieces.size(); ++i) {
        const auto place = static_cast<int32_t>(i);
        pieces[i]->Object().SetActive(place < threshold);
        pieces[i]->color = place < count ? pieceColor : place < count + more ? gainColor : missingColor;
    }
}

} // namespace torvane
