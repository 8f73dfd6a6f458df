/*
 * Moves the bar and the texts of the start. Init switches the parts on and starts a routine that
 * puts dots behind the current text, while each frame adds to the fill by time alone. Steps of the
 * load reach only the text, through IncrementLoadingProgress.
 */
#include "app/boot/LoadingBar.h"

#include "core/services/ILoadingService.h"
#include "core/util/Extensions.h"
#include "engine/base/Log.h"
#include "engine/base/Texts.h"
#include "engine/platform/Settings.h"
#include "engine/scene/ComponentClass.h"

namespace torvane {

COMPONENT(LoadingBar)
COMPONENT(LoadingBarVS)

namespace {

// With 10 seconds to fill, a frame of 0.02 seconds adds 0.002. The last step may end slightly
// above 1, and there it stays.
void Fill(Image& bar, float seconds) {
    if (bar.fillAmount < 1) bar.fillAmount += World::Current().clock.FrameTime() / seconds;
}

} // namespace

void LoadingBar::Init() {
    constexpr int kTexts = 10;
    m_textCount = kTexts;
    m_currentLoadingTextIndex = 0;
    loadingBackground->Object().SetActive(true);
    loadingProgress->Object().SetActive(true);
    loadingText->SetText(CurrentText());
    m_isLoading = true;
    StartRoutine(MoveDots());
    if (tipsPanel && System<Settings>().HasKey("IntroShown")) ShowTip();
}

void LoadingBar::ShowTip() {
    const std::string tip = System<ILoadingService>().GetNewTipID();
    tipsPanel->SetActive(true);
    tipsTitle->SetKey("TipTitle." + tip);
    tipsText->SetKey("TipContent." + tip);
    Resources& resources = System<Resources>();
    // A tip without a picture of its own gets the default one.
    const auto picture = resources.Find<Picture>("Tips/" + tip);
    tipsImage->picture = picture ? picture : resources.Load<Picture>("Tips/DEFAULT");
}

std::string LoadingBar::CurrentText() const {
    return System<Texts>().Get("Loading.LoadingText" + std::to_string(m_currentLoadingTextIndex));
}

void LoadingBar::IncrementLoadingProgress() {
    // Before Init there are no texts, and the remainder below would divide by zero.
    if (m_textCount == 0) return;
    m_dotCount = 0;
    m_currentLoadingTextIndex = (m_currentLoadingTextIndex + 1) % m_textCount;
    loadingText->SetText(CurrentText());
}

Routine LoadingBar::MoveDots() {
    while (m_isLoading) {
        co_await Seconds(0.5);
        // Goes 0, 1, 2, 3 and back to 0, so the dots vanish every two seconds.
        m_dotCount = (m_dotCount + 1) % 4;
        loadingText->SetText(CurrentText() + std::string(static_cast<size_t>(m_dotCount), '.'));
    }
}

void LoadingBar::OnFrame() { Fill(*loadingProgress, waitTime); }

void LoadingBar::SetFill(float fill) {
    loadingProgress->fillAmount = fill;
    Log::Information(Format("Loading is at : {0}", fill));
    // Ends MoveDots, which still writes one text after its current wait. A bar filled by time
    // alone keeps its dots.
    if (AlmostEquals(fill, 1.0f, 0.01f)) m_isLoading = false;
}

void LoadingBarVS::OnFrame() { Fill(*loadingProgress, waitTime); }

} // namespace torvane
