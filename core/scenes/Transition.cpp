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
    const auto found = World::Current().System<Resources>().Load<Template>(layout);
    if (!found) throw std::runtime_error("There is no curtain " + layout);
    return *Copy(*found).Get<Transition>();
}

Transition& Transition::GetOrCreateInstance() {
    if (auto* curtain = World::Current().Find<Transition>(SceneObject::Including::Inactive)) return *curtain;
    return Create("Transition/Transition");
}

Transition& Transition::DestroyAndCreateInstance() {
    if (auto* curtain = World::Current().Find<Transition>(SceneObject::Including::Inactive)) Destroy(curtain->Object());
    return Create("Transition/Transition");
}

Transition& Transition::CreateFirstRacesInstance() {
    if (auto* curtain = World::Current().Find<Transition>(SceneObject::Including::Inactive)) Destroy(curtain->Object());
    const PlayerStatus& player = World::Current().System<PlayerStatus>();
    if (!player.IsMainTutorialDone()) return Create("Transition/TransitionFirstRace");
    if (player.totalRaceCompeted == 2) return Create("Transition/TransitionSecondRace");
    if (player.totalRaceCompeted != 3) return Create("Transition/Transition");

    Transition& curtain = Create("Transition/TransitionThirdRace");
    if (curtain.m_thirdRaceTitle) {
        const Texts& texts = World::Current().System<Texts>();
        const std::chrono::year_month_day start(
            std::chrono::floor<std::chrono::days>(World::Current().System<Season>().startDate));
        const std::string month = texts.Get("Month." + std::to_string(static_cast<unsigned>(start.month())));
        curtain.m_thirdRaceTitle->SetText(texts.Get("Tutorial.AfterThirdRace_Title", month));
    }
    return curtain;
}

bool Transition::IsCoveringGame() {
    const auto* curtain = World::Current().Find<Transition>();
    return curtain && curtain->canvas->IsEnabled() && curtain->canvasGroup->alpha > 0;
}

void Transition::OnCreated() {
    KeepAcrossScenes(Object());
    World::Current().scenes.loaded.Add(*this, [this](const Scene&, LoadMode) { HearSceneLoaded(); });
}

void Transition::Prepare(bool withTips) {
    canvas->SetEnabled(true);
    if (m_tipsPanel) m_tipsPanel->SetActive(withTips);
    Resources& resources = World::Current().System<Resources>();
    if (!background->picture)
        background->picture = resources.Load<Picture>(World::Current().System<Season>().loadingPicture);

    const ServiceLocator* services = ServiceLocator::Current();
    const std::string tip = services ? services->Get<ILoadingService>().GetNewTipID() : std::string();
    if (m_tipsTitle && m_tipsText) {
        m_tipsTitle->SetKey("TipTitle." + tip);
        m_tipsText->SetKey("TipContent." + tip);
    }
    if (m_tipsImage) {
        const auto picture = resources.Load<Picture>("Tips/" + tip);
        m_tipsImage->picture = picture ? picture : resources.Load<Picture>("Tips/DEFAULT");
    }
    timeDisplayed = 0;
    initialLoading = World::Current().scenes.IsLoaded("Welcome_View");
}

void Transition::Fade(std::vector<std::string> sceneNames, bool withTips) {
    sceneName = std::move(sceneNames);
    sceneCount = 0;
    KillTweens(*canvasGroup);
    canvasGroup->alpha = 1;
    canvasGroup->blocksTouches = true;
    Prepare(withTips);
}

void Transition::Fade() {
    sceneName.clear();
    sceneCount = 0;
    FadeTo(*canvasGroup, 1, 1).SetUnscaled();
    Prepare(true);
}

void Transition::FadeIn() {
    FadeTo(*canvasGroup, 1, 1).SetUnscaled();
    canvasGroup->blocksTouches = true;
}

void Transition::FadeOut() {
    constexpr double kUntilRestored = 10;
    FadeTo(*canvasGroup, 0, 1).SetUnscaled();
    canvasGroup->blocksTouches = false;
    initialLoading = false;
    CallLater("RestoreImage", kUntilRestored, [this] { RestoreImage(); });
}

// A race's launch switches the canvas off while it shows a panel of its own.
void Transition::RestoreImage() { canvas->SetEnabled(true); }

void Transition::FadeOut(const std::vector<std::string>& sceneNames) {
    if (!sceneNames.empty() && sceneNames.front() == "HQ" && EventService::Exists()) {
        EventService::Instance().TriggerEvent(OnHQScenesLoaded{});
    }
    // In the first race the tutorial lowers the curtain itself.
    const int tutorial = World::Current().System<PlayerStatus>().tutorialState;
    if (tutorial > 39 || tutorial == 1) FadeOut();
}

void Transition::LoadScene() {
    const std::vector<std::string> names = std::exchange(sceneName, {});
    sceneCount = 0;
    FadeOut(names);
}

void Transition::HearSceneLoaded() {
    if (m_isForRestart && World::Current().scenes.IsLoaded("Boot")) {
        m_isForRestart = false;
        sceneName.clear();
        FadeOut();
        return;
    }
    if (sceneName.empty() || ++sceneCount != sceneName.size()) return;
    if (m_returnToHQButton) {
        if (m_loadingBar) m_loadingBar->SetActive(false);
        m_returnToHQButton->Object().SetActive(true);
    } else {
        LoadScene();
    }
}

void Transition::OnFrame() {
    constexpr float kFirstArrival = 10;
    if (initialLoading) {
        timeDisplayed += World::Current().clock.FrameTime();
        loadingProgress->fillAmount = timeDisplayed / kFirstArrival;
    } else if (!sceneName.empty() && ChangeScene::Exists()) {
        loadingProgress->fillAmount = ChangeScene::Instance().Progress(sceneName.size());
    }
    const std::string& id = World::Current().System<PlayerStatus>().playerId;
    if (m_playerId && m_playerId->text.empty() && !id.empty()) m_playerId->SetText("ID: " + id);
}

} // namespace torvane
