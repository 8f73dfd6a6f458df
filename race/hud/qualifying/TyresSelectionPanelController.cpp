/*
 * Opens the tyre choice when a match is found, explains it to a new player and starts the race
 * once. HearMatchFound shows the drivers' tyres and then leads to at most two messages: the one on
 * tyres first, the one on rain when that is closed or not due. Only the first holds the race.
 * StartRace is reached by a tap, by the clock that OnFrame counts down, or directly in the
 * tutorial; OnMatchmakingFinished fades the panel out.
 */
#include "race/hud/qualifying/TyresSelectionPanelController.h"

#include "core/audio/MusicManager.h"
#include "engine/base/EnumNames.h"
#include "engine/platform/Settings.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/Motion.h"
#include "player/record/UserService.h"
#include "race/hud/radio/HudEvents.h"
#include "race/model/WeatherForecast.h"

namespace torvane {

COMPONENT(TyresSelectionPanelController)

namespace {

constexpr float kFadeIn = 1;
constexpr float kFadeOut = 0.5f;
constexpr float kRainTiresHeight = 356;
constexpr const char* kTyresIntroduced = "TyreSelectIntroducedInRace";
constexpr const char* kRainTyresIntroduced = "RainTyresIntroducedInRace";

int CrewLevel() { return System<UserService>().GetBuildingLevel(BuildingType::RACING_CREW); }

// Without a crew it never rains in ranked races.
bool HasRainTiresAtStart(const RaceMoment& moment) {
    const bool isRanked = System<RaceTicket>().IsRanked();
    return moment.IsTutorialDone() && (CrewLevel() > 0 || !isRanked);
}

} // namespace

void TyresSelectionPanelController::OnCreated() {
    System<EventService>().AddListener(*this, &TyresSelectionPanelController::HearMatchFound);
    System<EventService>().AddListener(*this, &TyresSelectionPanelController::HearMatchmakingFinished);
}

void TyresSelectionPanelController::HearMatchFound(const OnMatchFound&) {
    // The tutorial's tyres are prescribed.
    if (System<PlayerModel>().GameMode == GameMode::TUTO) return StartRace();
    const RaceMoment moment = m_model.Moment();
    tyreSelection->Object().SetActive(true);
    tyreSelection->alpha = 0;
    FadeTo(*tyreSelection, 1, kFadeIn);
    raceRankTop->Show();
    weatherStrip->SetActive(KnowsWeather());
    const bool hasRainTires = HasRainTiresAtStart(moment);
    for (const auto& driver : tyreSelectContainers) driver->Show(hasRainTires);
    // Without the rain tyres the shade moves by the height of their part, since it is made for
    // four compounds.
    shade->position.y = hasRainTires ? 0 : -kRainTiresHeight;
    if (!moment.IsTutorialDone()) return;
    EventService::Raise(OnCrewNews{.condition = RaceMessageCondition::INT_WEATHER, .priority = 5, .staysOpen = true});
    IntroduceTyreSelection();
}

void TyresSelectionPanelController::IntroduceTyreSelection() {
    Settings& settings = System<Settings>();
    // ShowMessage isn't asked once the setting is there. Whether it is skipped or refuses, the
    // message about rain gets its turn at once.
    const bool isShown = settings.GetInt(kTyresIntroduced) == 0 && m_guide.ShowMessage("TYRE_INTRO", {}, [this] {
        System<Settings>().SetInt(kTyresIntroduced, 1);
        EndIntroduction();
        // StartRace closes messages too; then no further one may open.
        if (!m_isStarted) DisplayWeatherTutorial();
    });
    if (isShown) {
        // Holds the race, and with it the clock in OnFrame, until EndIntroduction lets go.
        m_pause = m_model.PauseRace();
    } else {
        DisplayWeatherTutorial();
    }
}

// The first race that begins in the rain, for a new crew: reading on takes the right tyres for the first driver.
void TyresSelectionPanelController::DisplayWeatherTutorial() {
    // Only for a crew of exactly level 1 that hasn't read it. In dry weather TireForRain gives
    // nothing and the setting stays as it is, so a later race can still show it.
    if (CrewLevel() != 1 || System<Settings>().GetInt(kRainTyresIntroduced) != 0) return;
    const Weather first = m_model.race.weather.weatherSequence[0];
    const std::optional<TireType> type = TireForRain(first);
    if (!type) return;
    const Texts& texts = System<Texts>();
    const std::string name = texts.Get("WeatherCondition." + std::string(EnumName(first)));
    const bool isShown =
        m_guide.ShowMessage("SECONDRACE_QUALIF", texts.Get("Tutorial.RainyWeather_Explanation", name), [this, type] {
            System<Settings>().SetInt(kRainTyresIntroduced, 1);
            EndIntroduction();
            // Closing the message picks the tyre, unless it was the start of the race that closed
            // it.
            if (!m_isStarted) tyreSelectContainers[0]->Choose(*type);
        });
    if (!isShown) return;
    SceneObject& tyres = tyreSelectContainers[0]->ButtonFor(*type).Object();
    m_guide.Lift(tyres, {});
    // Whoever takes them has read enough.
    tyres.Get<Button>()->AddListener(*this, [this] { m_guide.CloseMessage(); });
}

void TyresSelectionPanelController::EndIntroduction() {
    m_guide.CloseOverlay();
    m_pause.reset();
}

void TyresSelectionPanelController::StartCoroutineInit() {
    m_timeLeft = timer;
    clockButton->isInteractable = false;
}

void TyresSelectionPanelController::OnFrame() {
    if (!m_timeLeft || m_isStarted || m_model.IsPaused()) return;
    *m_timeLeft -= World::Current().clock.FrameTime();
    // Rounds one more than the time left: 2.4 shows 3, 0.3 shows 1, so while time remains it never
    // reads 0.
    const auto seconds = static_cast<int>(std::nearbyint(*m_timeLeft + 1));
    if (std::exchange(m_shownSeconds, seconds) != seconds) {
        startRaceButtonText->SetKey("RaceStart.RaceStartText", seconds);
    }
    if (*m_timeLeft < 0) StartRace();
}

void TyresSelectionPanelController::StartRace() {
    // Tap and clock may both come here; the first sets the flag before any message is closed, as
    // the callbacks read it.
    if (std::exchange(m_isStarted, true)) return;
    EventService::Raise(OnRadioClosed{});
    // Whatever is read ends with it.
    m_guide.CloseMessage();
    EndIntroduction();
    EventService::Raise(OnStartRacePressed{});
    System<MusicManager>().StopMusic();
}

void TyresSelectionPanelController::HearMatchmakingFinished(const OnMatchmakingFinished&) {
    if (!tyreSelection->Object().IsActive()) return;
    // No taps during the fade, which ends by switching the panel off.
    tyreSelection->isInteractable = false;
    FadeTo(*tyreSelection, 0, kFadeOut).OnComplete([this] { tyreSelection->Object().SetActive(false); });
}

} // namespace torvane
