#include "app/boot/LoadingBar.h"

#include "core/services/ILoadingService.h"
#include "engine/base/Log.h"
#include "engine/base/Texts.h"
#include "engine/platform/Settings.h"
#include "engine/scene/ComponentClass.h"

namespace torvane {

COMPONENT(LoadingBar)
COMPONENT(LoadingBarVS)

const PerWorld<Ref<LoadingBar>> LoadingBar::m_instance;

namespace {

void Fill(Image& bar, float seconds) {
    if (bar.fillAmount < 1) bar.fillAmount += World::Current().clock.FrameTime() / seconds;
}

} // namespace

void LoadingBar::Init() {
    constexpr int kTexts = 10;
    m_textCount = kTexts;
    m_currentLoadingTextIndex = 0;
    m_loadingBkg->Object().SetActive(true);
    m_loadingProgress->Object().SetActive(true);
    m_loadingText->SetText(CurrentText());
    m_isLoading = true;
    StartRoutine(MoveDots());
    if (m_tipsPanel && World::Current().System<Settings>().HasKey("IntroShown")) ShowTip();
}

void LoadingBar::ShowTip() {
    const std::string tip = ServiceLocator::Current()->Get<ILoadingService>().GetNewTipID();
    m_tipsPanel->SetActive(true);
    m_tipsTitle->SetKey("TipTitle." + tip);
    m_tipsText->SetKey("TipContent." + tip);
    Resources& resources = World::Current().System<Resources>();
    const auto picture = resources.Load<Picture>("Tips/" + tip);
    m_tipsImage->picture = picture ? picture : resources.Load<Picture>("Tips/DEFAULT");
}

std::string LoadingBar::CurrentText() const {
    return World::Current().System<Texts>().Get("Loading.LoadingText" + std::to_string(m_currentLoadingTextIndex));
}

void LoadingBar::IncrementLoadingProgress() {
    if (m_textCount == 0) return;
    m_currentWaitingTime = 0;
    m_currentLoadingTextIndex = (m_currentLoadingTextIndex + 1) % m_textCount;
    m_loadingText->SetText(CurrentText());
}

Routine LoadingBar::MoveDots() {
    while (m_isLoading) {
        co_await Seconds(0.5);
        m_currentWaitingTime = (m_currentWaitingTime + 1) % 4;
        m_loadingText->SetText(CurrentText() + std::string(static_cast<size_t>(m_currentWaitingTime), '.'));
    }
}

void LoadingBar::OnFrame() { Fill(*m_loadingProgress, m_waitTime); }

void LoadingBar::SetFill(float fill) {
    m_loadingProgress->fillAmount = fill;
    Log::Information(Format("Loading is at : {0}", fill));
    if (std::abs(fill - 1) < 0.01f) m_isLoading = false;
}

void LoadingBarVS::OnFrame() { Fill(*m_loadingProgress, m_waitTime); }

} // namespace torvane
