#pragma once
#include "core/scenes/SceneEvents.h"
#include "engine/scene/SceneSystem.h"
#include "engine/ui/Canvas.h"
#include "ui/common/home/MessageBoxController.h"
#include "ui/common/home/PanelTag.h"

namespace torvane {

// The home's interface as a whole: it pages the main panels, and leaves the screen to shows.
class MainMenuController : public SceneSystem {
public:
    void GoToPanel(PanelTag panel);
    PanelTag OpenedPanel() const { return m_openedPanel; }
    // A panel that holds nothing yet can't be opened.
    bool HasPanel(PanelTag panel) const { return !mainPanels.at(static_cast<size_t>(panel))->Children().empty(); }
    // What belongs to the player's car in front of the HQ panel: the race button and all around it.
    void ShowHomeView(bool show) { homeView->Show(show); }
    // For a show that needs the whole screen: bars, tabs and panels go and come back as they were.
    void ShowAll(bool show) { everything->Show(show); }
    bool IsShown() const { return everything->alpha > 0; }
    // The small boxes at the upper and the lower edge. They speak of what the player has before him, and go when he
    // goes elsewhere.
    void OpenTimedMessageBox(const std::string& text, int seconds, bool isBottom,
                             std::function<void()> callBack = nullptr) {
        (isBottom ? bottomMessageBox : topMessageBox)->SetTimedMessageBox(text, seconds, std::move(callBack));
    }
    void CloseMessageBox();
    // Does nothing in the main tutorial.
    void OpenPopup(const std::string& layout);

    void OnStarted() override;
    void OnFrame() override;

    // By PanelTag.
    std::vector<Ref<SceneObject>> mainPanels;
    Ref<CanvasGroup> homeView;
    Ref<CanvasGroup> everything;
    Ref<MessageBoxController> topMessageBox;
    Ref<MessageBoxController> bottomMessageBox;
    MEMBERS(mainPanels, homeView, everything, topMessageBox, bottomMessageBox)
    OPERATIONS(CloseMessageBox, OpenPopup)

private:
    void HearRaceLaunch(const OnVersusScreenOn&);

    PanelTag m_openedPanel = PanelTag::HQ;
    bool m_isScreenOpen = false;
};

} // namespace torvane
