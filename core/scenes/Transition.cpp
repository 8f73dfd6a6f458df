/*
 * Hides the screen behind a curtain while scenes change. A caller gives Fade the names of the
 * scenes to wait for; HearSceneLoaded then counts the loads, and the last one either brings up a
 * button or goes straight on to LoadScene, which lowers the curtain if the tutorial's state allows
 * it. Both kinds of Fade fill in picture and tip through Prepare, and OnFrame moves the bar. The
 * curtain's object outlives the scenes, so a later caller can find it again.
 */
#include "core/scenes/Transition.h"

#include "core/content/Season.h"
#include "core/events/EventService.h"
#include "core/scenes/ChangeScene.h"
#include "core/scenes/SceneEvents.h"
#include "core/services/ILoadingService.h"
#include "core/services/PlayerStatus.h"
#include "engine/base/Texts.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/Template.h"
#include "engine/ui/Motion.h"

namespace torvane {

COMPONENT(Transition)
COMPONENT(CloseCurtainOverride)

Transition& Transition::Create(const std::string& layout) {
    const auto found = System<Resources>().Find<Template>(layout);
    if (!found) throw std::runtime_error("There is no curtain " + layout);
    return *Copy(*found).Get<Transition>();
}

Transition& Transition::GetOrCreateInstance() {
    // Inactive ones count too, or a curtain that is switched off would get a second one beside it.
    if (auto* curtain = World::Current().Find<Transition>(SceneObject::Including::Inactive)) return *curtain;
    return Create("Transition/Transition");
}

Transition& Transition::DestroyAndCreateInstance() {
    if (auto* curtain = World::Current().Find<Transition>(SceneObject::Including::Inactive)) Destroy(curtain->Object());
    return Create("Transition/Transition");
}

Transition& Transition::CreateFirstRacesInstance() {
    if (auto* curtain = World::Current().Find<Transition>(SceneObject::Including::Inactive)) Destroy(curtain->Object());
    const PlayerStatus& player = System<PlayerStatus>();
    // The tutorial decides before the number of races does. Once it is done, 2 races give the
    // second layout and 3 the third; 0 or 7 give the ordinary one.
    if (!player.IsMainTutorialDone()) return Create("Transition/TransitionFirstRace");
    if (player.totalRaceCompeted == 2) return Create("Transition/TransitionSecondRace");
    if (player.totalRaceCompeted != 3) return Create("Transition/Transition");

    Transition& curtain = Create("Transition/TransitionThirdRace");
    if (curtain.thirdRaceTitle) {
        const Texts& texts = System<Texts>();
        // The title names the month in which the season starts: a start on 5 March looks up
        // "Month.3".
        const std::chrono::year_month_day start(DateOf(System<Season>().startDate));
        const std::string month = texts.Get("Month." + std::to_string(static_cast<unsigned>(start.month())));
        curtain.thirdRaceTitle->SetText(texts.Get("Tutorial.AfterThirdRace_Title", month));
    }
    return curtain;
}

bool Transition::IsCoveringGame() {
    // Any opacity above 0 counts, so this stays true until a fade-out has ended. A curtain whose
    // canvas is off hides nothing, whatever its alpha.
    return std::ranges::any_of(ActiveList<Transition>::Current(), [](const Transition* curtain) {
        return curtain->canvas->IsEnabled() && curtain->canvasGroup->alpha > 0;
    });
}

bool Transition::IsDown() {
    return std::ranges::any_of(ActiveList<Transition>::Current(), [](const Transition* curtain) {
        // FadeOut stops blocking touches at once, while alpha still has to fall. That makes this
        // false during the fade, when IsCoveringGame is still true.
        return curtain->canvas->IsEnabled() && curtain->canvasGroup->blocksTouches && curtain->canvasGroup->alpha > 0;
    });
}

void Transition::OnCreated() {
    // The curtain must survive the very change of scenes that it covers, and go on counting loads.
    KeepAcrossScenes(Object());
    World::Current().scenes.loaded.Add(*this, [this](const Scene&, LoadMode) { HearSceneLoaded(); });
}

void Transition::Prepare(bool withTips) {
    canvas->SetEnabled(true);
    if (tipsPanel) tipsPanel->SetActive(withTips);
    Resources& resources = System<Resources>();
    // A picture that the layout brings, or that an earlier call has loaded, stays.
    if (!background->picture) background->picture = resources.Load<Picture>(System<Season>().loadingPicture);

    ILoadingService* loading = FindSystem<ILoadingService>();
    const std::string tip = loading ? loading->GetNewTipID() : std::string();
    if (tipsTitle && tipsText) {
        tipsTitle->SetKey("TipTitle." + tip);
        tipsText->SetKey("TipContent." + tip);
    }
    // The picture goes by the same id as title and text; a tip without one gets the default.
    if (tipsImage) {
        const auto picture = resources.Find<Picture>("Tips/" + tip);
        tipsImage->picture = picture ? picture : resources.Load<Picture>("Tips/DEFAULT");
    }
    m_timeDisplayed = 0;
    // While the welcome view is loaded, OnFrame fills the bar by time instead of by the progress
    // of scenes.
    m_isFirstLoading = World::Current().scenes.IsLoaded("Welcome_View");
}

void Transition::Fade(std::vector<std::string> sceneNames, bool withTips) {
    m_sceneNames = std::move(sceneNames);
    m_sceneCount = 0;
    // A fade still under way would go on changing the alpha that is set next, and could uncover
    // the load.
    KillTweens(*canvasGroup);
    canvasGroup->alpha = 1;
    canvasGroup->blocksTouches = true;
    Prepare(withTips);
}

void Transition::Fade() {
    // Without names HearSceneLoaded has nothing to count, so the curtain stays until a caller
    // lowers it.
    m_sceneNames.clear();
    m_sceneCount = 0;
    FadeTo(*canvasGroup, 1, 1).SetUnscaled();
    Prepare(true);
}

void Transition::FadeIn() {
    FadeTo(*canvasGroup, 1, 1).SetUnscaled();
    canvasGroup->blocksTouches = true;
}

void Transition::FadeOut(float delay) {
    constexpr double kUntilRestored = 10;
    FadeTo(*canvasGroup, 0, 1).SetUnscaled().SetDelay(delay);
    // The game takes touches again from here on, although the picture goes only after the delay
    // and a second of fading.
    canvasGroup->blocksTouches = false;
    m_isFirstLoading = false;
    CallLater("RestoreImage", kUntilRestored, [this] { RestoreImage(); });
}

// A race's launch switches the canvas off while it shows a panel of its own.
void Transition::RestoreImage() { canvas->SetEnabled(true); }

void Transition::FadeOut(const std::vector<std::string>& sceneNames) {
    // Only the first name is looked at. The event goes out before the tutorial is asked, so
    // listeners hear it even when the curtain stays up.
    if (!sceneNames.empty() && sceneNames.front() == "HQ") {
        EventService::Raise(OnHQScenesLoaded{});
    }
    // His welcome pack comes in between, before he has seen his home.
    constexpr float kUntilWelcomePack = 0.5f;
    // At FIRSTRACE_END the curtain leaves after half a second; in later states and at
    // FIRSTRACE_WELCOME it leaves at once. In any other state it stays up.
    const TutorialState tutorial = System<PlayerStatus>().tutorialState;
    if (tutorial == TutorialState::FIRSTRACE_END) return FadeOut(kUntilWelcomePack);
    // In the first race the tutorial lowers the curtain itself.
    if (tutorial > TutorialState::FIRSTRACE_END || tutorial == TutorialState::FIRSTRACE_WELCOME) FadeOut();
}

void Transition::LoadScene() {
    // The names are taken out before the curtain leaves: a scene that loads later isn't counted,
    // and a second call raises no second headquarters event.
    const std::vector<std::string> names = std::exchange(m_sceneNames, {});
    m_sceneCount = 0;
    FadeOut(names);
}

void Transition::HearSceneLoaded() {
    // A restart comes before the count and drops the awaited names, since the scenes they stand
    // for no longer matter. Until the boot scene is there the flag stays set.
    if (m_isForRestart && World::Current().scenes.IsLoaded("Boot")) {
        m_isForRestart = false;
        m_sceneNames.clear();
        FadeOut();
        return;
    }
    // Loads are counted, not compared by name. With two names the first load makes 1 and returns,
    // the second makes 2 and goes on; a third makes 3 and returns, so the button isn't brought up
    // twice.
    if (m_sceneNames.empty() || ++m_sceneCount != m_sceneNames.size()) return;
    // With a button the curtain stays up and keeps its names until LoadScene is called.
    if (returnToHQButton) {
        if (loadingBar) loadingBar->SetActive(false);
        returnToHQButton->Object().SetActive(true);
    } else {
        LoadScene();
    }
}

void Transition::OnFrame() {
    constexpr float kFirstArrival = 10;
    if (m_isFirstLoading) {
        m_timeDisplayed += World::Current().clock.FrameTime();
        // Nothing is measured here: after 4 seconds the bar stands at 0.4.
        loadingProgress->fillAmount = m_timeDisplayed / kFirstArrival;
    } else if (!m_sceneNames.empty()) {
        loadingProgress->fillAmount = System<ChangeScene>().Progress(m_sceneNames.size());
    }
    const std::string& id = System<PlayerStatus>().playerId;
    // The id may become known only after the curtain is up, so each frame looks until the label
    // has a text.
    if (playerId && playerId->text.empty() && !id.empty()) playerId->SetText("ID: " + id);
}

} // namespace torvane
