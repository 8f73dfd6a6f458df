#pragma once
#include "engine/scene/World.h"
#include "engine/ui/Canvas.h"
#include "ui/common/popups/PopupInfo.h"

#include <deque>

namespace torvane {

// A close has found the popup queue empty.
struct PopupQueueEnd {};

// Opens the game's modal windows by the names of their layouts: on a normal layer, framed and one copy each, or on a
// full-screen one. Names can wait in a queue; the next one opens when a popup closes.
class PopupController : public Component {
public:
    static PopupController& Instance() { return **s_Instance; }
    static bool Exists() { return static_cast<bool>(*s_Instance); }

    // The caller then calls Init or the popup's own set-up.
    PopupInfo& OpenPanel(const std::string& panelName, bool useAltBackground, bool enableQuitButton, bool enableMask);
    PopupInfo& OpenPanelFullscreen(const std::string& panelName);
    // Closes every open popup of both layers and lets the queue go on.
    void ClosePopup();
    // The same with the sound of cancelling.
    void ExitPopup();

    void AddPopupToQueue(std::string popupName) { _popupQueue.push_back(std::move(popupName)); }
    void AddPopupFirst(std::string popupName) { _popupQueue.push_front(std::move(popupName)); }
    bool PopupQueueContainsPanel(std::string_view panelName) const;
    // Starts the queue unless a popup is open.
    void OpenPopupQueue();
    void ContinuePopupQueue();
    // While this is set the next popup of the queue waits: something else has the stage.
    bool BlockPopupQueue = false;

    void EnableQuitButton(bool enable, std::function<void()> callback = nullptr);
    void ShowBackground(bool show);
    void SetCanvasOrder(int newOrder);
    void SetCanvasInFrontOfLoadingScreen() { SetCanvasOrder(20); }
    void ResetCanvasOrder() { SetCanvasOrder(defaultSortOrder); }
    // Whether the back key may close what is open.
    bool isClosablePopUp() const;
    // The place of a popup's copy on its layer, whatever the case of the letters; -1 when there is none.
    int PanelIndex(std::string_view panelName, bool fullscreen) const;

    // The popup opened last; empty while none is open.
    const std::string& OpenedPanel() const { return m_openedPanel; }
    Button& QuitButton() const { return *quitButton; }

    // A popup was opened, directly or from the queue.
    Signal<const std::string&> opened;
    // One of the queue's popups is shown.
    Signal<> queuedPopupShown;

    void OnCreated() override;

    Ref<Canvas> m_canvas;
    Ref<Canvas> m_fullscreenCanvas;
    Ref<SceneObject> m_panelsParent;
    Ref<SceneObject> m_fullscreenPanelsParent;
    Ref<Image> m_background;
    Ref<Image> m_border;
    Ref<Image> m_exit;
    Color m_baseBG;
    Color m_altBG;
    Color m_baseExitColor;
    Color m_altExitColor;
    Ref<Button> quitButton;
    Ref<Rectangle> m_popupRect;
    Ref<Image> m_blackbackground;
    Ref<Clip> m_mask;
    std::vector<std::string> m_unclosablePopups;
    MEMBERS(m_canvas, m_fullscreenCanvas, m_panelsParent, m_fullscreenPanelsParent, m_background, m_border, m_exit,
            m_baseBG, m_altBG, m_baseExitColor, m_altExitColor, quitButton, m_popupRect, m_blackbackground, m_mask,
            m_unclosablePopups)
    OPERATIONS(ExitPopup, ClosePopup)

private:
    static const PerWorld<Ref<PopupController>> s_Instance;

    void BeginOpening(const std::string& panelName, Canvas& layer);
    PopupInfo& OpenQueued(const std::string& panelName);

    std::deque<std::string> _popupQueue;
    std::string m_openedPanel;
    bool _isPopupQueuePlaying = false;
    int defaultSortOrder = 0;
    int defaultFullScreenSortOrder = 0;
};

} // namespace torvane
