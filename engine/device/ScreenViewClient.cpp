/*
 * Notes the address at once, then answers 200 a frame later.
 */
#include "engine/device/ScreenViewClient.h"

namespace torvane {

Task<int> ScreenViewClient::Request(std::string address) {
    constexpr int kOk = 200;
    addresses.push_back(std::move(address));
    co_await NextFrame();
    co_return kOk;
}

} // namespace torvane
