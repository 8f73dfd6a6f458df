#pragma once
#include "player/PlayerEvents.h"
#include "ui/common/TimerRefresher.h"
#include "ui/common/popups/PopupInfo.h"

namespace torvane {

// Offers the season's special car. Without an offer for this player it closes itself.
class SeasonCarPopup : public PopupInfo {
public:
    void OnCreated() override;
    void Init() override;
    std::optional<bool> CanClose() const override { return true; }

    Ref<Image> carImg;
    Ref<Image> livery;
    Ref<TimerRefresher> timer;
    DERIVED_MEMBERS(PopupInfo, carImg, livery, timer)

private:
    void HearProduct(const OnProductGranted& news);

    std::string m_product;
};

} // namespace torvane
