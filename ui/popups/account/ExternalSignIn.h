#pragma once
#include "player/account/BackendAuthenticationService.h"
#include "ui/common/popups/PopupRequest.h"

namespace torvane {

// Begins afresh with a team that he has signed in with: nobody asks for its name.
void RestartWithNamedTeam();

// Signs the device in, without which the backend answers nobody. False when it can't be reached.
Task<bool> SignInWithDevice();

// Leads the player from his tap on an outside account to the team that he has with it, and starts the game afresh. The
// popup gives way to what he has to be told or asked, after which `again` opens.
Task<> SignInWith(AuthenticationState category, Ref<PopupInfo> popup, PopupRequest again);

// The same for somebody who has no team yet that could be lost: he wants one back.
Task<> RetrieveTeam(AuthenticationState category, Ref<PopupInfo> popup, PopupRequest again);

} // namespace torvane
