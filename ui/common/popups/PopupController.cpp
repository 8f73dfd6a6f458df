#include "ui/common/popups/PopupController.h"

#include "core/audio/SoundManager.h"
#include "core/events/EventService.h"
#include "engine/base/Log.h"
#include "engine/platform/Settings.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/Template.h"
#include "engine/ui/Motion.h"

namespace torvane {

COMPONENT(PopupController)

const PerWorld<Ref<PopupController>> PopupController::s_Instance;

namespace {

// These have the whole screen to themselves when the queue brings them.
constexpr std::array<std::string_view, 7> kFullscreenPopups{
    "SeasonRewardsPopup",    "SeasonEndingVisual", "CardDraftPopup", "WelcomePopup",
    "TradeExplanationPopup", "RateUsPopup",        "FeedbackPopUp"};

std::string Upper(std::string_view text) {
    std::string upper(text);
    for (char& c : upper) {
        if (c >= 'a' && c <= 'z') c = static_cast<char>(c - 'a' + 'A');
    }
    return upper;
}

SceneObject& CopyPanel(const std::string& panelName, SceneObject& parent) {
    const std::string path = "Prefabs/UI/Popups/Panels/" + panelName;
    const auto layout = World::Current().System<Resources>().Load<Template>(path);
    if (!layout) throw std::invalid_argument("There is no popup " + panelName);
    SceneObject& panel = Copy(*layout, &parent);
    panel.SetName(panelName);
    return panel;
}

} // namespace

void PopupController::OnCreated() {
    if (*s_Instance) {
        DestroyNow(Object());
        return;
    }
    *s_Instance = this;
    KeepAcrossScenes(Object());
    defaultSortOrder = m_canvas->order;
    defaultFullScreenSortOrder = m_fullscreenCanvas->order;
    m_canvas->Object().SetActive(false);
    m_fullscreenCanvas->Object().SetActive(false);
}

void PopupController::BeginOpening(const std::string& panelName, Canvas& layer) {
    _isPopupQueuePlaying = true;
    m_openedPanel = panelName;
    opened(panelName);
    layer.Object().SetActive(true);
    if (SoundManager* sounds = SoundManager::Instance()) sounds->PlaySound("PopUp_Open", 0.3f);
}

PopupInfo& PopupController::OpenPanel(const std::string& panelName, bool useAltBackground, bool enableQuitButton,
                                      bool enableMask) {
    Log::Information("PopupController.OpenPanel " + panelName);
    BeginOpening(panelName, *m_canvas);

    const int earlier = PanelIndex(panelName, false);
    SceneObject& panel =
        earlier < 0 ? CopyPanel(panelName, *m_panelsParent) : *m_panelsParent->Children()[static_cast<size_t>(earlier)];
    panel.SetActive(true);
    PopupInfo& popup = *Ref<PopupInfo>(panel.Get<PopupInfo>());

    EnableQuitButton(popup.CanClose().value_or(enableQuitButton));
    if (m_mask) m_mask->SetEnabled(enableMask);
    m_background->color = useAltBackground ? m_altBG : m_baseBG;
    m_exit->color = useAltBackground ? m_altExitColor : m_baseExitColor;

    m_popupRect->Object().SetLocalScale({0, 0, 1});
    ScaleTo(m_popupRect->Object(), {1, 1, 1}, 0.2f).SetUnscaled();
    m_blackbackground->color.a = 0;
    FadeTo(*m_blackbackground, 0.8f, 0.2f).SetUnscaled();
    return popup;
}

PopupInfo& PopupController::OpenPanelFullscreen(const std::string& panelName) {
    Log::Information("panelName: " + panelName);
    BeginOpening(panelName, *m_fullscreenCanvas);
    return *Ref<PopupInfo>(CopyPanel(panelName, *m_fullscreenPanelsParent).Get<PopupInfo>());
}

void PopupController::ClosePopup() {
    ShowBackground(true);
    Log::Information("PopupController.ClosingPopup " + m_openedPanel);
    for (const Ref<SceneObject>& layer : {m_panelsParent, m_fullscreenPanelsParent}) {
        for (const Ref<SceneObject> panel : std::vector<SceneObject*>(layer->Children())) {
            if (panel) panel->SetActive(false);
        }
    }
    m_canvas->Object().SetActive(false);
    m_canvas->order = defaultSortOrder;
    m_fullscreenCanvas->Object().SetActive(false);
    m_fullscreenCanvas->order = defaultFullScreenSortOrder;

    Settings& settings = World::Current().System<Settings>();
    if (m_openedPanel == "Panel_RacingCrew" && settings.GetInt("HasSeenRacingCrew") == 1) {
        // The first visit to the racing crew leads on to the weather; the queue goes on after that.
        OpenPanel("WeatherCondition", false, true, false);
        settings.SetInt("HasSeenRacingCrew", 3);
        return;
    }
    m_openedPanel.clear();
    ContinuePopupQueue();
}

void PopupController::ExitPopup() {
    ClosePopup();
    if (SoundManager* sounds = SoundManager::Instance()) sounds->PlaySoundCancel();
}

bool PopupController::PopupQueueContainsPanel(std::string_view panelName) const {
    return std::ranges::find(_popupQueue, panelName) != _popupQueue.end();
}

void PopupController::OpenPopupQueue() {
    if (!_isPopupQueuePlaying) ContinuePopupQueue();
}

void PopupController::ContinuePopupQueue() {
    _isPopupQueuePlaying = !_popupQueue.empty();
    if (!_isPopupQueuePlaying) {
        if (EventService::Exists()) EventService::Instance().TriggerEvent(PopupQueueEnd{});
        return;
    }
    StartRoutine([this]() -> Routine {
        co_await Until([this] { return !BlockPopupQueue; });
        // Another close may have emptied the queue meanwhile.
        if (_popupQueue.empty()) co_return;
        const std::string next = std::move(_popupQueue.front());
        _popupQueue.pop_front();
        OpenQueued(next).Init();
        queuedPopupShown();
    });
}

PopupInfo& PopupController::OpenQueued(const std::string& panelName) {
    if (std::ranges::find(kFullscreenPopups, panelName) != kFullscreenPopups.end()) {
        return OpenPanelFullscreen(panelName);
    }
    return OpenPanel(panelName, false, true, true);
}

void PopupController::EnableQuitButton(bool enable, std::function<void()> callback) {
    quitButton->Object().SetActive(enable);
    if (callback) quitButton->AddListener(*this, std::move(callback));
}

void PopupController::ShowBackground(bool show) {
    m_background->SetEnabled(show);
    if (m_border) m_border->SetEnabled(show);
}

void PopupController::SetCanvasOrder(int newOrder) {
    m_canvas->order = newOrder;
    m_fullscreenCanvas->order = newOrder;
}

bool PopupController::isClosablePopUp() const {
    return std::ranges::find(m_unclosablePopups, m_openedPanel) == m_unclosablePopups.end();
}

int PopupController::PanelIndex(std::string_view panelName, bool fullscreen) const {
    const auto& panels = (fullscreen ? m_fullscreenPanelsParent : m_panelsParent)->Children();
    const auto found = std::ranges::find_if(
        panels, [&](const SceneObject* panel) { return Upper(panel->Name()) == Upper(panelName); });
    return found == panels.end() ? -1 : static_cast<int>(found - panels.begin());
}

} // namespace torvane
