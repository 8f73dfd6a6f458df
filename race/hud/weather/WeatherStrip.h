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
    Ref<Icon> secondArrow;
    // Behind the current one.
    Ref<Rectangle> now;
    Ref<Button> weatherButton;
    Color greyColor;
    Color sunColor;
    Color skyColor;
    // Seconds for which a change blinks.
    float blinkTime = 5;
    // From one icon to the next.
    float step = 104;
    MEMBERS(weatherInfo, icons, unknownEnd, secondArrow, now, weatherButton, greyColor, sunColor, skyColor, blinkTime,
            step)

private:
    void HearTurnOffGridCam(const OnTurnOffGridCam&);
    void HearRefresh(const OnWeatherRefresh&);
    void HearResults(const OnRaceResultPanelDisplay&) { weatherInfo->SetActive(false); }
    void Show(const WeatherForecast& forecast);
    void Ask();
    void IntroduceWeather();

    std::optional<WeatherForecast> m_shown;
    float m_blinkLeft = 0;
    // While the introduction is read.
    RaceHold m_pause;
};

} // namespace torvane
