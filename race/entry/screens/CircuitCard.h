#pragma once
#include "engine/ui/Icon.h"
#include "engine/ui/Toggle.h"
#include "race/sim/RaceWeather.h"
#include "ui/common/CircuitPlate.h"

namespace torvane {

// How far the race goes from the place on its `CircuitPlate`, and what the sky will do. Small under the two cars, or
// with all that is known.
class CircuitCard : public Component {
public:
    void Show(const CircuitVO& circuit, const RaceWeather& weather);
    // The laps make room for the lap that decides about the grid, and come back.
    void SetTitleToQualifying() { lapCount->SetKey("RacingUI.QualifyingSession"); }
    void SetTitleToType();

    void OnCreated() override;

    // A sprint or an endurance race.
    Ref<Label> kind;
    // Laps, length and warmth in one line.
    Ref<Label> summary;
    Ref<Label> category;
    Ref<Image> rankedCategory;
    // The start, the middle and the end, with what lies between them.
    std::vector<Ref<Icon>> weathers;
    std::vector<Ref<SceneObject>> arrows;
    // In place of the end, which nobody knows before the race.
    Ref<SceneObject> unknownEnd;
    Color sunColor;
    Color skyColor;

    Ref<Label> lapCount;
    Ref<Toggle> isQualifying;
    Ref<Label> airTemp;
    Ref<Label> trackTemp;
    // Three steps each; as many are lit as the circuit has of it.
    std::vector<Ref<Image>> tireStress;
    std::vector<Ref<Image>> length;
    std::vector<Ref<Image>> avgLapSpeed;
    Color litColor;
    Color unlitColor;
    MEMBERS(kind, summary, category, rankedCategory, weathers, arrows, unknownEnd, sunColor, skyColor, lapCount,
            isQualifying, airTemp, trackTemp, tireStress, length, avgLapSpeed, litColor, unlitColor)
    OPERATIONS(SetTitleToQualifying, SetTitleToType)

private:
    void ShowWeather(const std::vector<Weather>& sequence, bool isNight);
    void ShowLevel(const std::vector<Ref<Image>>& steps, std::string_view level) const;

    int m_laps = 0;
    bool m_isSprint = true;
};

} // namespace torvane
