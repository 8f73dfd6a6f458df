#pragma once
#include "engine/scene/Task.h"

#include <string>
#include <vector>

namespace torvane {

// The service that counts how often screens are seen: each view is an address to ask for. This one keeps the addresses,
// so that tests can look.
class ScreenViewClient {
public:
    virtual ~ScreenViewClient() = default;
    // Answers with the response's code.
    virtual Task<int> Request(std::string address);

    std::vector<std::string> addresses;
};

} // namespace torvane
