#pragma once
#include "engine/scene/System.h"
#include "engine/scene/Task.h"

#include <functional>
#include <string>
#include <vector>

namespace torvane {

// What the game asks of the device beyond its own screen. This one notes the requests; the program adds what really
// happens.
class SystemActions {
public:
    virtual ~SystemActions() = default;

    bool IsNetworkReachable() const { return isNetworkReachable; }

    // In the device's browser. Only web addresses are opened; for others the answer is false.
    bool OpenAddress(const std::string& address);
    // A page inside of the game.
    bool OpenWebView(const std::string& address);
    bool CanSendMail() const { return canSendMail; }
    // A letter in the device's mail program, ready to be sent. Done once the player has it before him.
    Task<> ComposeMail(std::string to, std::string subject, std::string body);
    // By which advertisers know the device; empty when its owner doesn't let them.
    virtual Task<std::string> RequestAdvertisingId();
    // The store's question for a rating; false when the store doesn't ask here.
    virtual Task<bool> RequestReview();
    virtual void Vibrate() { ++vibrations; }
    virtual void KeepScreenAwake(bool awake) { isKeptAwake = awake; }

    bool isNetworkReachable = true;
    bool canSendMail = true;
    std::string advertisingId;
    bool offersReview = true;
    bool isKeptAwake = false;
    int vibrations = 0;
    std::vector<std::string> openedAddresses;

protected:
    virtual void Open(const std::string& address) { openedAddresses.push_back(address); }
};

} // namespace torvane
