#pragma once
#include "player/PlayerEvents.h"
#include "ui/common/home/BottomPanelController.h"
#include "ui/common/home/QueueSystemResources.h"
#include "ui/common/popups/PopupController.h"

namespace torvane {

// Brings the player home: after each load of the headquarters and at each tap on the home tab. Behind a short dark the
// bars go and come back, then the popups that have waited for him open.
class HomeArrival : public Component {
public:
    void OnStarted() override;

    Ref<BottomPanelController> bottomPanel;
    Ref<TopPanelController> topPanel;
    Ref<QueueSystemResources> gains;
    MEMBERS(bottomPanel, topPanel, gains)

private:
    // Whatever ends it, the bars and the picture come back.
    class Darkness;

    Routine Arrive();
    void ShowBars(bool show);
    void HearPopupsEnd(const PopupQueueEnd&);

    bool m_isAwaitingPopupsEnd = false;
};

} // namespace torvane
