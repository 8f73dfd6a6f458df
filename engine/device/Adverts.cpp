#include "engine/device/Adverts.h"

namespace torvane {

Task<> Adverts::Initialize(std::string) { co_await NextFrame(); }

void Adverts::Load(Kind kind, const std::string& unit) {
    Forget(RunTask([this, kind, unit]() -> Task<> {
        co_await NextFrame();
        if (hasAdverts) m_ready.insert(unit);
        (hasAdverts ? loaded : loadFailed)(kind, unit);
    }));
}

void Adverts::Show(Kind kind, const std::string& unit) {
    Forget(RunTask([this, kind, unit]() -> Task<> {
        co_await NextFrame();
        if (m_ready.erase(unit) == 0) {
            displayFailed(kind, unit);
            co_return;
        }
        displayed(kind, unit);
        co_await UnscaledSeconds(1);
        hidden(kind, unit);
    }));
}

} // namespace torvane
