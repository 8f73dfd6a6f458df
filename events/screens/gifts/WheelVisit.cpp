#include "events/screens/gifts/WheelVisit.h"

#include "backend/client/BackendContentService.h"
#include "core/events/EventService.h"
#include "core/scenes/ChangeScene.h"
#include "core/scenes/LoadingSign.h"
#include "core/scenes/SceneEvents.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/Failure.h"
#include "events/screens/gifts/ConnectionCalendarPopup.h"
#include "ui/common/home/MainMenuController.h"
#include "ui/common/popups/BootPopupManager.h"

namespace torvane {

COMPONENT(WheelVisit)

namespace {

constexpr const char* kScene = "WheelScene";
constexpr float kFadeSeconds = 0.5f;

} // namespace

void WheelVisit::OnCreated() {
    EventService& news = System<EventService>();
    news.AddListener(*this, &WheelVisit::HearWish);
    news.AddListener(*this, &WheelVisit::HearCards);
    screen->left.Add(*this, [this] { Leave(); });
    screen->cardsWon.Add(*this, [this] { m_stage.reset(); });
}

void WheelVisit::HearWish(const OnWheelWanted& wish) {
    // Nothing of the first run is kept before its team has an account.
    if (m_isOpen || System<BackendContentService>().OfflineMode) return;
    m_isOpen = true;
    m_stage = System<HomeStage>().Take();
    Forget(Open(wish.dark));
}

Task<> WheelVisit::Open(std::shared_ptr<const void> dark) {
    std::optional<WheelConfigData> prizes;
    bool isThere = false;
    {
        // A dark screen tells enough, and a sign would lift it.
        std::optional<LoadingSign> sign;
        if (!dark) sign.emplace("WheelSpin");
        try {
            prizes = co_await m_wheel.GetOrLoadConfig();
            isThere = co_await LoadScene();
        } catch (...) {
            // After a restart there isn't even a catalogue to draw prizes from.
            if (Exists()) LogFailure("The prize wheel", std::current_exception());
        }
    }
    if (!Exists()) co_return;
    if (!isThere) {
        System<ChangeScene>().UnloadScene(kScene);
        ConnectionCalendarPopup::TryAddPopupToBoot();
        m_isOpen = false;
        m_stage.reset();
        // An arrival opens what waits by itself.
        if (!dark) System<BootPopupManager>().OpenBootPopups();
        co_return;
    }
    ConnectionCalendarPopup::RemovePopupFromBoot();
    System<MainMenuController>().ShowAll(false);
    screen->Open(System<SpinningWheelController>(), *prizes);
    if (!dark) System<FaderManager>().FadeFromBlack(kFadeSeconds);
}

Task<bool> WheelVisit::LoadScene() {
    ChangeScene& scenes = System<ChangeScene>();
    // What is asked for during another load is dropped.
    co_await Until([&] { return !scenes.IsLoading(); });
    scenes.NextScene(kScene, LoadMode::Additive);
    co_await Until([&] { return !scenes.IsLoading(); });
    co_return FindSystem<SpinningWheelController>() != nullptr;
}

// Only those from the wheel end the visit.
void WheelVisit::HearCards(const OnPackOpeningClosed&) {
    if (m_isOpen && !m_stage) Leave();
}

void WheelVisit::Leave() {
    screen->Object().SetActive(false);
    System<ChangeScene>().UnloadScene(kScene);
    System<MainMenuController>().ShowAll(true);
    EventService::Raise(OnHQScenesLoaded{});
    System<FaderManager>().FadeFromBlack(kFadeSeconds);
    m_isOpen = false;
    m_stage.reset();
}

} // namespace torvane
