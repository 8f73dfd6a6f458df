#pragma once
#include "player/PlayerEvents.h"
#include "ui/common/home/BottomPanelController.h"
#include "ui/common/home/TopPanelController.h"
#include "ui/common/popups/PopupController.h"
#include "ui/shell/Promotions.h"

namespace torvane {

// Brings the player home: after each load of the headquarters and at each tap on the home tab. Behind a short dark the
// bars go and come back, then the popups that have waited for him open.
class HomeArrival : public Component {
public:
    void OnStarted() override;

    Ref<BottomPanelController> bottomPanel;
    Ref<TopPanelController> topPanel;
    MEMBERS(bottomPanel, topPanel)

private:
    // Whatever ends it, the bars and the picture come back.
    class Darkness;

    Routine Arrive();
    // What is to be offered to him now.
    void CheckBootPopups(const std::shared_ptr<const Darkness>& darkness);
    void BeginDay();
    void ShowBars(bool show);
    void HearPlayer(const OnPlayerArrived& news);
    void HearPopupsEnd(const PopupQueueEnd&);

    // It may still wait for the backend when this home is gone.
    Promotions& m_promotions = System<Promotions>();
    bool m_hasNewSeason = false;
    bool m_isAwaitingPopupsEnd = false;
};

} // namespace torvane
