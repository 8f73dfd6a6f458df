#pragma once
#include "core/events/EventService.h"
#include "core/events/ScreenEvents.h"
#include "engine/scene/effects/LensEffects.h"
#include "engine/scene/view/Light.h"
#include "engine/scene/view/ModelView.h"
#include "engine/scene/view/Sky.h"
#include "race/model/RaceFlowEvents.h"
#include "race/sim/RaceEvents.h"
#include "race/sim/Weather.h"

namespace torvane {

// Lets sun, sky and ground of the race scene follow the weather. In sunshine the scene looks as it was made.
class WeatherLook : public Component {
public:
    // Seconds from one weather to the next.
    static constexpr float transitionTime = 10;

    // The drops on the lens, with the values of RainOnLens.
    struct RainFXProfile {
        float intensity = 0;
        float fade = 0.5f;
        float speed = 0.2f;
        float distortion = 0.3f;
        MEMBERS(intensity, fade, speed, distortion)
    };

    void OnCreated() override;

    Ref<RainOnLens> rain;
    // In each weather.
    RainFXProfile sunny;
    RainFXProfile littleRain{.intensity = 0.5f};
    RainFXProfile heavyRain{.intensity = 1};
    RainFXProfile afterRain;
    MEMBERS(rain, sunny, littleRain, heavyRain, afterRain)

private:
    struct Look {
        // In lux.
        float sun = 0;
        Color sunColor;
        float clouds = 0;
        // How much of the view a metre of air takes.
        float fog = 0;
        float exposure = 0;
        // Of the ground.
        float wetness = 0;
        RainFXProfile drops;
    };
    friend Look Lerp(const Look& a, const Look& b, float t);
    struct Ground {
        Ref<ModelView> view;
        int material;
    };

    void Bind();
    Look LookOf(Weather weather) const;
    void Show(const Look& look);
    void ShowDrops();
    void ShowCurrent();
    void HearPracticeBegin(const OnFreePracticeStateBegin&) { ShowCurrent(); }
    void HearQualificationFinished(const OnQualificationFinished&) { KeepLensDry(true); }
    void HearStartGrid(const OnStartGrid&);
    void HearTopView(const OnTopView& event) { KeepLensDry(event.value); }
    void KeepLensDry(bool value);
    void HearWeather(const OnWeatherSwitched& event);

    Ref<Light> m_sun;
    Ref<Sky> m_sky;
    std::vector<Ground> m_ground;
    Look m_own;
    Look m_shown;
    // In the garage, and on a map, where drops would only bend the road.
    bool m_isLensDry = false;
};

} // namespace torvane
