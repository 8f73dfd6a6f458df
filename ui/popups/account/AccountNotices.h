#pragma once
#include "player/account/AccountPopups.h"
#include "ui/common/popups/PopupRequest.h"

namespace torvane {

// The popup gives way to the next one at once, also on the boot screen, where no queue runs.
void OpenInPlaceOf(PopupInfo& popup, const PopupRequest& next);

// What has become of a sign-in.
struct ThirdPartyAuth {
    static constexpr const char* kLayout = "ThirdPartyAuthPopup";
    // Names its texts.
    std::string news = "NoTeam";
    // What its button leads to; otherwise the game begins afresh.
    std::optional<PopupRequest> next;
};

class ThirdPartyAuthPopup : public PopupFor<ThirdPartyAuth> {
public:
    void Show(const ThirdPartyAuth& notice) override;
    DERIVED_MEMBERS(PopupInfo)
};

// A popup's call has failed for lack of a connection.
struct LostInternetConnexion {
    static constexpr const char* kLayout = "LostInternetConnexionPopup";
    // Where the player may try again.
    std::optional<PopupRequest> next;
};

class LostInternetConnexionPopup : public PopupFor<LostInternetConnexion> {
public:
    void Show(const LostInternetConnexion& notice) override;
    DERIVED_MEMBERS(PopupInfo)
};

class ThirdPartyDisconnectPopup : public PopupFor<ThirdPartyDisconnect> {
public:
    void Show(const ThirdPartyDisconnect& notice) override;
    DERIVED_MEMBERS(PopupInfo)
};

} // namespace torvane
