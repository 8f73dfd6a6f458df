/*
 * Decides for MSCallHelper::Repeat, which runs the tries, whether another one follows, and holds
 * it up until the backend can be reached. Problems are told apart by the text of their exception.
 * Two loader ids keep the dimming for requests apart from that for the wait.
 */
#include "backend/client/MSCallHelper.h"

#include "backend/client/ConnectionDialog.h"
#include "core/scenes/FaderManager.h"
#include "engine/base/Guid.h"
#include "engine/base/Log.h"

namespace torvane {
namespace {

void SetLoader(bool active, const char* id) {
    // Without a FaderManager the request goes on with no loader.
    if (FaderManager* fader = FindSystem<FaderManager>()) fader->SetLoadingActive(active, id);
}

bool IsTimeout(std::string_view problem) { return problem.find("ServiceClient timeout") != std::string_view::npos; }

} // namespace

// Repeat calls this once and gives the same id to each try of an exchange.
std::string MSCallHelper::NewRequestId() { return NewGuid(); }

// The screen is free again when the last of the requests that dimmed it has ended.
void MSCallHelper::ShowLoader(int change) {
    m_withLoader += change;
    SetLoader(m_withLoader > 0, "SecureRequest");
}

bool MSCallHelper::IsConnectionProblem(std::string_view problem) {
    return IsTimeout(problem) || problem.find("NoConnectivityException") != std::string_view::npos ||
           problem.find("internet") != std::string_view::npos;
}

bool MSCallHelper::DecideRetry(const std::string& operation, const std::string& problem, int failures, int maxTrys) {
    // `failures` includes the one just met: with 5 tries, the first four are followed by another
    // and the fifth gives up. Other problems give up at once.
    if (IsConnectionProblem(problem) && failures < maxTrys) {
        Log::Error(Format("[MSCallHelper] {0}: {1}, trying again. Count : {2}", operation,
                          IsTimeout(problem) ? "Timeout" : "Internet connection lost", failures));
        retried(operation);
        return true;
    }
    Log::Error(Format("[MSCallHelper] {0} given up after {1} tries: {2}", operation, failures, problem));
    return false;
}

Task<bool> MSCallHelper::WaitForConnection() {
    constexpr int kChecks = 3;
    constexpr const char* kLoader = "TestNetworkAvailable";
    const BackendClient& backend = System<BackendClient>();
    for (int check = 1; !backend.IsConnected(); ++check) {
        SetLoader(true, kLoader);
        if (check <= kChecks) {
            Log::Warning(Format("[MSCallHelper] The backend can't be reached ({0} of {1})", check, kChecks));
            co_await UnscaledSeconds(1);
            continue;
        }
        // The loop's increment makes it 1 again, so a yes brings three more checks, a second
        // apart, before the player is asked again.
        check = 0;
        if (!co_await System<ConnectionDialog>().AskTryAgain(ConnectionError::ConnectionLostError)) {
            co_return false;
        }
    }
    SetLoader(false, kLoader);
    co_return true;
}

} // namespace torvane
