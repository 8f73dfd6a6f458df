/*
 * Shows the weathers of a race and has the crew speak of them, by itself or after a tap. Events
 * start the talk and the blinking, while OnLateFrame compares the model's forecast with m_shown
 * and draws again when they differ. A change is told in two steps: ShowChange holds the light on
 * the old icon through m_isChanging, and lets go of it when the flash covers the strip.
 */
#include "race/hud/weather/WeatherStrip.h"

#include "engine/scene/ComponentClass.h"
#include "engine/ui/Motion.h"
#include "race/hud/radio/HudEvents.h"
#include "race/hud/slots/DriversPanelController.h"
#include "race/view/WeatherIcon.h"

namespace torvane {

COMPONENT(WeatherStrip)

namespace {

// Until the crew speaks of what it sees, and of what follows a change: by then that has come.
constexpr double kNoticeTime = 3;
constexpr double kChangeTime = 6;
// One fade, which is half a blink: off and on again take 0.4 seconds.
constexpr float kBlink = 0.2f;
constexpr float kFlash = 0.5f;

} // namespace

void WeatherStrip::OnCreated() {
    EventService& events = System<EventService>();
    events.AddListener(*this, &WeatherStrip::HearTurnOffGridCam);
    events.AddListener(*this, &WeatherStrip::HearRefresh);
    events.AddListener(*this, &WeatherStrip::HearResults);
    weatherButton->AddListener(*this, [this] { Ask(false); });
}

void WeatherStrip::Ask(bool comesByItself) {
    // His question shows that he has understood.
    if (m_pause) System<OnboardingGuide>().CloseMessage();
    const RaceMoment moment = System<RaceModel>().Moment();
    if (!moment.IsTutorialDone()) return;
    EventService::Raise(OnCrewAsked{RaceMessageCondition::INT_WEATHER, -1, comesByItself});
}

// The crew begins with the weather.
void WeatherStrip::HearTurnOffGridCam(const OnTurnOffGridCam&) {
    weatherInfo->SetActive(KnowsWeather());
    // The practice has a strip too, which has gone with it.
    if (!IsActive()) return;
    if (!IsFirstWeatherIntro(System<RaceModel>().race)) return Ask(true);
    CallLater("Introduction", kNoticeTime, [this] { StartRoutine(IntroduceWeather()); });
}

Routine WeatherStrip::IntroduceWeather() {
    co_await Until([] { return System<DriversPanelController>().HasRoom(); });
    OnboardingGuide& guide = System<OnboardingGuide>();
    const bool isShown = guide.ShowMessage("WEATHER_INTRO_RACE", {}, [this, &guide] {
        guide.CloseOverlay();
        guide.FinishStep(PostTutorialManager::PostTutoStep::WEATHER);
        RememberWeatherIntro();
        m_pause.reset();
    });
    // A message that isn't shown must not stop the race, so the pause is taken after this.
    if (!isShown) co_return;
    PostTutorialManager::HearShown(PostTutorialManager::PostTutoStep::WEATHER);
    m_pause = System<RaceModel>().PauseRace();
    guide.Lift(*weatherInfo, {.hasFrame = false});
}

void WeatherStrip::HearRefresh(const OnWeatherRefresh&) {
    if (!KnowsWeather()) return;
    CallLater("Notice", kChangeTime, [this] { Ask(true); });
    // A refresh during a change starts no second one; the light goes to whatever is current once
    // the flash is full.
    if (IsActive() && !m_isChanging) StartRoutine(ShowChange());
}

// The old weather takes its leave, a flash goes over the strip, and the new one is there.
Routine WeatherStrip::ShowChange() {
    m_isChanging = true;
    const auto before = static_cast<size_t>(m_lit);
    // There are fewer arrows than icons: with two arrows, the last of three icons (2) blinks with
    // arrow 1.
    const size_t arrow = std::min(before, arrows.size() - 1);
    co_await Blink(before, arrow);
    flash->Object().SetActive(true);
    flash->color.a = 0;
    co_await FadeTo(*flash, 1, kFlash);
    m_isChanging = false;
    // The new forecast has already been drawn, but with the old light. Without this m_shown would
    // equal it, and the light would never move.
    m_shown.reset();
    co_await FadeTo(*flash, 0, kFlash);
    flash->Object().SetActive(false);
    co_await Blink(std::min(before + 1, icons.size() - 1), arrow);
}

Routine WeatherStrip::Blink(size_t icon, size_t arrow) {
    // With 5 seconds the rounds begin at 0, 0.4 and so on up to 4.8. These are 13 rounds, or about
    // 5.2 seconds, and they end with the icon visible.
    for (float time = 0; time < blinkTime; time += 2 * kBlink) {
        for (const float alpha : {0.0f, 1.0f}) {
            // Not awaited, so that the arrow fades together with the icon.
            FadeTo(*arrows[arrow], alpha, kBlink);
            co_await FadeTo(*icons[icon], alpha, kBlink);
        }
    }
}

void WeatherStrip::OnLateFrame() {
    if (!weatherInfo->IsActive()) return;
    const WeatherForecast forecast = TellWeather(System<RaceModel>().race);
    if (m_shown != forecast) {
        // Somebody who can read the sky tells what comes last.
        const bool isNews = m_shown && !m_shown->isLastKnown && forecast.isLastKnown && forecast.current < 2;
        if (isNews && HasMeteorologist()) CallLater("Notice", kNoticeTime, [this] { Ask(true); });
        m_shown = forecast;
        if (!m_isChanging) m_lit = forecast.current;
        Show(forecast);
    }
}

void WeatherStrip::Show(const WeatherForecast& forecast) {
    const bool isNight = System<RaceModel>().Circuit().IsByNight();
    for (size_t i = 0; i < icons.size(); ++i) {
        const auto place = static_cast<int>(i);
        // Read before the count is looked at, so there must be a weather for each icon.
        const Weather weather = forecast.weathers[i];
        icons[i]->Object().SetActive(place < forecast.count && (place < 2 || forecast.isLastKnown));
        icons[i]->icon = WeatherIcon(weather, isNight);
        // Goes by m_lit and not by forecast.current, which is already ahead while the old weather
        // blinks.
        icons[i]->color = place != m_lit ? greyColor : weather == Weather::Sunny ? sunColor : skyColor;
    }
    // Three weathers with a step of 104 make the strip 208 wider than the light. An unknown end
    // takes up its place too.
    weatherInfo->Get<Rectangle>()->size.x = now->size.x + step * static_cast<float>(forecast.count - 1);
    unknownEnd->SetActive(forecast.count > 2 && !forecast.isLastKnown);
    arrows.back()->Object().SetActive(forecast.count > 2);
    MoveTo(*now, {static_cast<float>(m_lit) * step, 0}, 0.3f);
}

} // namespace torvane
