/*
 * Checks and passes on what the game asks of the device. Web addresses and mails both end in Open,
 * which a derived class can replace, while the tasks answer a frame later from the public fields.
 */
#include "engine/device/SystemActions.h"

#include "engine/base/Log.h"
#include "engine/base/WebAddress.h"

#include <array>

namespace torvane {
namespace {

bool IsWebAddress(const std::string& address) {
    // Refuses spaces and control characters, line breaks among them, anywhere in the address.
    const bool isPlain = std::ranges::all_of(address, [](char c) { return c > ' ' && c != 0x7F; });
    return isPlain && (address.starts_with("https://") || address.starts_with("http://"));
}

} // namespace

bool SystemActions::OpenAddress(const std::string& address) {
    if (!IsWebAddress(address)) {
        Log::Warning("This isn't opened, because it is no web address: " + address);
        return false;
    }
    Open(address);
    return true;
}

bool SystemActions::OpenWebView(const std::string& address) { return OpenAddress(address); }

Task<> SystemActions::ComposeMail(std::string to, std::string subject, std::string body) {
    // Goes past OpenAddress, which would refuse "mailto:". Escaping keeps an "&" in the subject
    // from beginning a new field.
    Open("mailto:" + EscapeForAddress(to) + "?subject=" + EscapeForAddress(subject) +
         "&body=" + EscapeForAddress(body));
    co_await NextFrame();
}

Task<std::string> SystemActions::RequestAdvertisingId() {
    co_await NextFrame();
    co_return advertisingId;
}

Task<bool> SystemActions::RequestReview() {
    co_await NextFrame();
    co_return offersReview;
}

} // namespace torvane
