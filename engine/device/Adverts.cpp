/*
 * Plays the course of an advert without showing one: each call starts a task that waits a frame
 * and then answers by signals. Load puts the unit into m_ready, and Show takes it out.
 */
#include "engine/device/Adverts.h"

namespace torvane {

Task<> Adverts::Initialize(std::string) { co_await NextFrame(); }

void Adverts::Load(Kind kind, const std::string& unit) {
    Forget(RunTask([this, kind, unit]() -> Task<> {
        co_await NextFrame();
        if (hasAdverts) {
            m_ready.insert(unit);
            loaded(kind, unit);
        } else {
            loadFailed(kind, unit, Error::NoFill);
        }
    }));
}

void Adverts::Show(Kind kind, const std::string& unit) {
    Forget(RunTask([this, kind, unit]() -> Task<> {
        co_await NextFrame();
        // Erasing uses the unit up, so another Show needs another Load.
        if (m_ready.erase(unit) == 0) {
            displayFailed(kind, unit, Error::NotReady);
            co_return;
        }
        displayed(kind, unit);
        co_await UnscaledSeconds(1);
        if (kind == Kind::Rewarded) rewardReceived(kind, unit);
        hidden(kind, unit);
    }));
}

} // namespace torvane
