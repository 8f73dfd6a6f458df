/*
 * Signs in one frame later; an answer other than Success also ends an earlier login.
 */
#include "engine/device/OutsideSignIn.h"

namespace torvane {

Task<OutsideSignIn::Result> OutsideSignIn::LogIn() {
    co_await NextFrame();
    m_isLoggedIn = answer.status == Result::Status::Success;
    co_return answer;
}

} // namespace torvane
