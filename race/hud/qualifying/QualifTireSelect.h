#pragma once
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Ring.h"
#include "race/model/RaceModel.h"

namespace torvane {

// None while it is dry or drying.
std::optional<TireType> TireForRain(Weather weather);

// One compound for one driver's first stint.
class TireSelectButton : public Component {
public:
    // `isForWeather`: it rains, and these are made for it.
    void Show(float laps, bool isOn, bool isForWeather);

    TireType type = TireType::Soft;
    Ref<Ring> ring;
    Ref<Label> letter;
    Ref<Label> tireName;
    Ref<Label> grip;
    Ref<Label> laps;
    Ref<Label> unit;
    Ref<Image> chosen;
    Ref<SceneObject> chosenEdge;
    Color chosenTextColor;
    Color gripColor;
    Color weatherColor;
    MEMBERS(type, ring, letter, tireName, grip, laps, unit, chosen, chosenEdge, chosenTextColor, gripColor,
            weatherColor)
};

// The compounds that one of the player's drivers may start on. The race knows which one he has.
class QualifTireSelect : public Component {
public:
    void OnCreated() override;

    // Once the grid stands. `hasRainTires`: the player's team has some.
    void Show(bool hasRainTires);
    void Choose(TireType type);
    TireSelectButton& ButtonFor(TireType type) const;

    // 0 or 1, as in Race::playerCars.
    int slot = 0;
    Ref<Label> driverGridPos;
    Ref<Label> driverShortName;
    Ref<Label> driverName;
    Ref<Image> driverImage;
    std::vector<Ref<TireSelectButton>> buttons;
    MEMBERS(slot, driverGridPos, driverShortName, driverName, driverImage, buttons)

private:
    int Car() const { return m_model.race.playerCars.at(static_cast<size_t>(slot)); }
    void ShowChoice();

    RaceModel& m_model = System<RaceModel>();
};

} // namespace torvane
