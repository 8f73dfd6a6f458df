/*
 * Turns the race's weather into one Look of sun, sky, fog, wet ground and lens drops, and puts it
 * on the scene. Bind first records the scene's own values, LookOf derives each weather's look from
 * them, and Show applies a look and remembers it in m_shown. Practice and the start grid jump
 * straight to the current weather, while a weather switch blends there from what is shown. The
 * lens can be kept dry apart from all this, without touching the rest of the look.
 */
#include "race/view/WeatherLook.h"

#include "engine/scene/ComponentClass.h"
#include "engine/scene/motion/Tween.h"
#include "race/model/RaceModel.h"

namespace torvane {

COMPONENT(WeatherLook)

namespace {

// Every other sky is painted anew, which takes a moment.
constexpr float kCloudStep = 0.1f;
// A mirror as good as by day would show nothing but a black sky.
constexpr float kNightWetness = 0.6f;
// Materials that get wet.
constexpr const char* kGround[] = {"Road", "Land"};

} // namespace

// The sun hides before the ground gets wet, and is back when it has dried: its glare would turn a wet road white.
WeatherLook::Look Lerp(const WeatherLook::Look& a, const WeatherLook::Look& b, float t) {
    // Splits the change into halves: at t = 0.25 first is 0.5 and then is 0; at t = 0.75 first is
    // 1 and then is 0.5.
    const float first = std::min(2 * t, 1.0f);
    const float then = std::max(2 * t - 1, 0.0f);
    const auto [light, water] = a.wetness < b.wetness ? std::pair(first, then) : std::pair(then, first);
    return {std::lerp(a.sun, b.sun, light),
            Lerp(a.sunColor, b.sunColor, light),
            std::lerp(a.clouds, b.clouds, light),
            std::lerp(a.fog, b.fog, t),
            std::lerp(a.exposure, b.exposure, t),
            std::lerp(a.wetness, b.wetness, water),
            {std::lerp(a.drops.intensity, b.drops.intensity, t), std::lerp(a.drops.fade, b.drops.fade, t),
             std::lerp(a.drops.speed, b.drops.speed, t), std::lerp(a.drops.distortion, b.drops.distortion, t)}};
}

void WeatherLook::OnCreated() {
    EventService& events = System<EventService>();
    events.AddListener(*this, &WeatherLook::HearPracticeBegin);
    events.AddListener(*this, &WeatherLook::HearQualificationFinished);
    events.AddListener(*this, &WeatherLook::HearStartGrid);
    events.AddListener(*this, &WeatherLook::HearWeather);
    events.AddListener(*this, &WeatherLook::HearTopView);
}

// Has to run before the first Show, which overwrites the very values of sun and sky that are read
// here as the scene's own.
void WeatherLook::Bind() {
    m_own.drops = sunny;
    World& world = World::Current();
    for (Light* light : ActiveList<Light>::Current()) {
        if (light->kind == Light::Kind::Sun) m_sun = light;
    }
    m_sky = world.Find<Sky>();
    if (m_sun) m_own.sun = m_sun->intensity, m_own.sunColor = m_sun->color;
    if (m_sky) {
        m_own.clouds = m_sky->clouds;
        // Fog is kept as the inverse of its distance, so that 0 means none and two fogs can be
        // added: 1100 metres on top of 1100 make 550.
        m_own.fog = m_sky->fogDistance > 0 ? 1 / m_sky->fogDistance : 0;
        m_own.exposure = m_sky->exposure;
    }
    const SceneObject* terrain = world.FindObject("Terrain");
    if (!terrain) return;
    for (ModelView* view : terrain->GetAllBelow<ModelView>()) {
        for (const char* name : kGround) {
            if (const int material = view->FindMaterial(name); material >= 0) m_ground.push_back({view, material});
        }
    }
}

WeatherLook::Look WeatherLook::LookOf(Weather weather) const {
    const auto change = [this](float sunShare, Color sunColor, float clouds, float fogDistance, float exposure,
                               float wetness, const RainFXProfile& drops) -> Look {
        // Sunlight is scaled, but clouds only ever increase: a scene with 0.95 keeps it in little
        // rain, which asks for 0.9.
        return {m_own.sun * sunShare,
                m_own.sunColor * sunColor,
                std::max(m_own.clouds, clouds),
                m_own.fog + 1.0f / fogDistance,
                m_own.exposure + exposure,
                wetness,
                drops};
    };
    switch (weather) {
        case Weather::LittleRain: return change(0.22f, {0.9f, 0.95f, 1}, 0.9f, 1800, 0, 0.7f, littleRain);
        case Weather::HeavyRain: return change(0.08f, {0.85f, 0.92f, 1}, 1, 1100, 0.1f, 1, heavyRain);
        case Weather::AfterRain: return change(0.75f, {1, 0.97f, 0.9f}, 0.5f, 3000, 0, 0.5f, afterRain);
        default: return m_own;
    }
}

void WeatherLook::Show(const Look& look) {
    m_shown = look;
    ShowDrops();
    if (m_sun) m_sun->intensity = look.sun, m_sun->color = look.sunColor;
    if (m_sky) {
        // Compares with what the sky has now, not with the last look, so the small changes of each
        // frame add up until they reach a step.
        if (std::abs(m_sky->clouds - look.clouds) >= kCloudStep) m_sky->clouds = look.clouds;
        m_sky->fogDistance = look.fog > 0 ? 1 / look.fog : 0;
        m_sky->exposure = look.exposure;
    }
    // Scaled only on its way to the material. m_shown keeps the full value, so a later blend
    // doesn't scale it twice.
    const float wetness = look.wetness * (m_sky && m_sky->kind == Sky::Kind::Night ? kNightWetness : 1);
    for (const Ground& ground : m_ground) {
        if (ground.view) ground.view->OwnMaterial(ground.material).SetNumber("_Wetness", wetness);
    }
}

void WeatherLook::ShowDrops() {
    if (!rain) return;
    const RainFXProfile& drops = m_shown.drops;
    rain->intensity = drops.intensity;
    rain->fade = drops.fade;
    rain->speed = drops.speed;
    rain->distortion = drops.distortion;
    // The values above are set even for a dry lens, so the drops return at the strength of the
    // current look.
    rain->SetEnabled(drops.intensity > 0 && !m_isLensDry);
}

void WeatherLook::KeepLensDry(bool value) {
    m_isLensDry = value;
    ShowDrops();
}

void WeatherLook::HearStartGrid(const OnStartGrid&) {
    m_isLensDry = false;
    ShowCurrent();
}

void WeatherLook::ShowCurrent() {
    if (!m_sun && !m_sky) Bind();
    // A blend still running would overwrite the look set here.
    KillTweens(*this);
    Show(LookOf(System<RaceModel>().race.weather.current));
}

// A change that is still under way gives way to the new one.
void WeatherLook::HearWeather(const OnWeatherSwitched& event) {
    KillTweens(*this);
    // It starts from m_shown, so a change cut short goes on without a jump. With linear easing,
    // the halves in Lerp last five seconds each.
    TweenTo<Look>(
        *this, [this] { return m_shown; }, [this](const Look& look) { Show(look); },
        LookOf(static_cast<Weather>(event.current)), transitionTime)
        .SetEase(Ease::Linear);
}

} // namespace torvane
