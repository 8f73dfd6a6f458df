/*
 * Hands the home's two canvas groups to HomeStage at the start, and switches between the main
 * panels in GoToPanel. The message boxes are closed on a change of panel and, through OnFrame,
 * when a screen opens or closes over the home. A race launch closes the covers and hides the whole
 * interface.
 */
#include "ui/common/home/MainMenuController.h"

#include "core/audio/MusicManager.h"
#include "core/events/EventService.h"
#include "core/services/PlayerStatus.h"
#include "engine/scene/ComponentClass.h"
#include "player/social/TradingService.h"
#include "ui/common/CoversHome.h"
#include "ui/common/HomeStage.h"
#include "ui/common/home/HomeEvents.h"
#include "ui/common/popups/PopupController.h"

namespace torvane {

COMPONENT(MainMenuController)

void MainMenuController::OnStarted() {
    System<HomeStage>().home = everything;
    System<HomeStage>().homeView = homeView;
    constexpr const char* kMusic = "HQ_ambiant";
    MusicManager* music = FindSystem<MusicManager>();
    if (music && music->PlayedMusic() != kMusic) music->PlaySoundLoop(kMusic, 0.015f);
    Forget(System<TradingService>().GetTradableInfosAsync(true));
    System<EventService>().AddListener(*this, &MainMenuController::HearRaceLaunch);
}

void MainMenuController::OnFrame() {
    const bool isScreenOpen = HomeStage::IsScreenOpen();
    if (std::exchange(m_isScreenOpen, isScreenOpen) != isScreenOpen) CloseMessageBox();
}

void MainMenuController::GoToPanel(PanelTag panel) {
    CoversHome::CloseAll();
    CloseMessageBox();
    m_openedPanel = panel;
    // The position in mainPanels must match the PanelTag value: HQ, which is 1, turns on the
    // second entry and turns off the rest.
    for (size_t i = 0; i < mainPanels.size(); ++i) mainPanels[i]->SetActive(i == static_cast<size_t>(panel));
    // Raised last, so that listeners who ask OpenedPanel() get the new panel. It comes for the
    // same panel too.
    EventService::Raise(OnBottomTabChanged{panel});
}

void MainMenuController::HearRaceLaunch(const OnVersusScreenOn&) {
    CoversHome::CloseAll();
    ShowAll(false);
}

void MainMenuController::CloseMessageBox() {
    for (const auto& box : {bottomMessageBox, topMessageBox}) box->CloseBox();
}

void MainMenuController::OpenPopup(const std::string& layout) {
    const bool isTutorialDone = System<PlayerStatus>().IsMainTutorialDone();
    if (isTutorialDone && FindSystem<PopupController>()) System<PopupController>().Open(layout);
}

} // namespace torvane
