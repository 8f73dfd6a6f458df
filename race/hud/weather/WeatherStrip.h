#pragma once
#include "core/events/EventService.h"
#include "engine/ui/Button.h"
#include "engine/ui/Icon.h"
#include "engine/ui/Image.h"
#include "race/model/RaceFlowEvents.h"
#include "race/model/RaceModel.h"
#include "race/model/WeatherForecast.h"
#include "ui/common/OnboardingGuide.h"

namespace torvane {

// The race's weathers in their order, with a light on the one that is there. A tap asks the crew about it.
class WeatherStrip : public Component {
public:
    void OnCreated() override;
    void OnLateFrame() override;

    // Nothing is shown to a team without a crew for it.
    Ref<SceneObject> weatherInfo;
    // The start, the middle and the end; an end that isn't known yet is a question mark.
    std::vector<Ref<Icon>> icons;
    Ref<SceneObject> unknownEnd;
    // From each icon to the next.
    std::vector<Ref<Icon>> arrows;
    // Over the whole strip, when the weather changes.
    Ref<Image> flash;
    // Behind the current one.
    Ref<Rectangle> now;
    Ref<Button> weatherButton;
    Color greyColor;
    Color sunColor;
    Color skyColor;
    // Seconds for which the old weather blinks, and then the new one.
    float blinkTime = 5;
    // From one icon to the next.
    float step = 104;
    MEMBERS(weatherInfo, icons, unknownEnd, arrows, flash, now, weatherButton, greyColor, sunColor, skyColor, blinkTime,
            step)

private:
    void HearTurnOffGridCam(const OnTurnOffGridCam&);
    void HearRefresh(const OnWeatherRefresh&);
    void HearResults(const OnRaceResultPanelDisplay&) { weatherInfo->SetActive(false); }
    void Show(const WeatherForecast& forecast);
    Routine ShowChange();
    Routine Blink(size_t icon, size_t arrow);
    void Ask(bool comesByItself);
    Routine IntroduceWeather();

    std::optional<WeatherForecast> m_shown;
    // The icon that is lit; a change comes to the next one after its flash.
    int m_lit = 0;
    bool m_isChanging = false;
    // While the introduction is read.
    RaceHold m_pause;
};

} // namespace torvane
