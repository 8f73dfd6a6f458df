#pragma once
#include "core/content/CircuitVO.h"
#include "engine/ui/Icon.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Toggle.h"
#include "race/sim/RaceWeather.h"

namespace torvane {

// Where the race is held, how far it goes, and what the sky will do. Small under the two cars, or with all that is
// known.
class CircuitCard : public Component {
public:
    void Show(const CircuitVO& circuit, const RaceWeather& weather);
    // The laps make room for the lap that decides about the grid, and come back.
    void SetTitleToQualifying() { lapCount->SetKey("RacingUI.QualifyingSession"); }
    void SetTitleToType();

    void OnCreated() override;

    Ref<Image> map;
    Ref<Image> screenshot;
    Ref<Label> raceName;
    Ref<Image> flag;
    // Laps, length and warmth in one line.
    Ref<Label> summary;
    Ref<Label> category;
    Ref<Image> rankedCategory;
    // The start, the middle and the end, with what lies between them.
    std::vector<Ref<Icon>> weathers;
    std::vector<Ref<SceneObject>> arrows;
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
    MEMBERS(map, screenshot, raceName, flag, summary, category, rankedCategory, weathers, arrows, sunColor, skyColor,
            lapCount, isQualifying, airTemp, trackTemp, tireStress, length, avgLapSpeed, litColor, unlitColor)
    OPERATIONS(SetTitleToQualifying, SetTitleToType)

private:
    void ShowWeather(const std::vector<Weather>& sequence);
    void ShowLevel(const std::vector<Ref<Image>>& steps, std::string_view level) const;

    int m_laps = 0;
};

} // namespace torvane
