/*
 * Brings a team that was begun offline to the backend, unless the device already has one that was
 * really played. Run lets a single HandOver work at a time; this looks for an older team, then
 * saves the new one. Both good endings pass through GoOnline, and a failure leaves the game
 * offline for another try.
 */
#include "player/account/FirstRunHandOver.h"

#include "backend/client/BackendContentService.h"
#include "backend/client/MSCallHelper.h"
#include "backend/client/PlayerDataMicroserviceClient.h"
#include "engine/device/DeviceInfo.h"
#include "engine/platform/Settings.h"
#include "engine/scene/Failure.h"
#include "player/account/BackendAuthenticationService.h"
#include "player/saving/PlayerSaver.h"
#include "player/time/SeasonMemory.h"

namespace torvane {

Task<FirstRunHandOver::Outcome> FirstRunHandOver::Run() {
    if (m_isRunning) {
        // Later callers start nothing; they wait and share the stored outcome.
        co_await Until([this] { return !m_isRunning; });
        co_return m_outcome;
    }
    m_isRunning = true;
    m_outcome = co_await HandOver();
    m_isRunning = false;
    co_return m_outcome;
}

Task<FirstRunHandOver::Outcome> FirstRunHandOver::HandOver() {
    const SaveHold hold = m_player.PreventSaves();
    // Once a record is cleared for saving, a further try skips the search. Otherwise a save that
    // arrived without its answer could be taken for an older team.
    if (m_newTeam != m_player.RecordNumber()) {
        const std::optional<bool> hasReturned = co_await ReturnToOlderTeam();
        if (!hasReturned) co_return Outcome::NoAnswer;
        if (*hasReturned) co_return Outcome::HasOlderTeam;
    }
    m_newTeam = m_player.RecordNumber();
    m_player.Part<SeasonMemory>().NewSeason = false;
    try {
        co_await System<PlayerSaver>().SaveFirstRun(std::to_string(System<BackendClient>().PlayerId()));
    } catch (...) {
        LogFailure("The first run's team", std::current_exception());
        co_return Outcome::NoAnswer;
    }
    GoOnline();
    co_return Outcome::Saved;
}

Task<std::optional<bool>> FirstRunHandOver::ReturnToOlderTeam() {
    // Held here too, since this can also be called without HandOver.
    const SaveHold hold = m_player.PreventSaves();
    try {
        if (!co_await HasOlderTeam()) co_return false;
    } catch (...) {
        LogFailure("The device's older team", std::current_exception());
        co_return std::nullopt;
    }
    // The new team's waiting saves must go before the game is online, or they could overwrite the
    // older team.
    System<PlayerSaver>().CancelSavingProcess();
    GoOnline();
    co_return true;
}

Task<bool> FirstRunHandOver::HasOlderTeam() const {
    BackendAuthenticationService& accounts = System<BackendAuthenticationService>();
    co_await accounts.Init();
    co_await accounts.DeviceAuthentication();
    const auto stored = co_await MSCallHelper::SecureRequest(PlayerDataMicroserviceClient::PreLoadUserFromBmb(
        "ANDROID", System<DeviceInfo>().deviceId, "", accounts.ThirdPartyAuthID()));
    // Thrown, not returned as false, since false would let the new team be saved over an unknown
    // one.
    if (!stored) throw std::runtime_error("Nobody says whether this device has a team");
    const auto team = FromJson<User>(stored->Player);
    // Signing in makes an account where there was none, so a record alone proves nothing. Level 1
    // with the tutorial open counts as no team, level 2 as one.
    co_return team.IsMainTutorialDone() || team.Level > 1;
}

void FirstRunHandOver::GoOnline() const {
    System<BackendContentService>().OfflineMode = false;
    System<Settings>().SetInt("OnboardingDone", 1);
    System<Settings>().Save();
}

} // namespace torvane
