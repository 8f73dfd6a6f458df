#pragma once
#include "ui/common/popups/PopupInfo.h"

namespace torvane {

// Asks for a rating in the store; whoever declines may tell the makers what to do better.
class RateUsPopup : public PopupInfo {
public:
    // Asks right away, or after the popup that is open. At every occasion until the player has rated.
    static void OpenRateUsPopUp();
    // With what else waits for the player at home.
    static void AskAtArrival();

    void Init() override;

    Ref<Button> declinedRatingButton;
    DERIVED_MEMBERS(PopupInfo, declinedRatingButton)
};

class FeedbackPopUp : public PopupInfo {
public:
    void Init() override;

    Ref<Button> backButton;
    DERIVED_MEMBERS(PopupInfo, backButton)
};

} // namespace torvane
