#pragma once
#include "backend/client/BackendClient.h"
#include "backend/local/ServerContext.h"

#include <functional>
#include <map>

namespace torvane {

// All functions that the game calls, by service and name.
class ServerFunctions {
public:
    ServerFunctions();

    // Fails for an unknown function, for arguments that don't fit it, and with it.
    JsonValue Call(ServerContext& context, const ServerRequest& request) const;

private:
    using Function = std::function<JsonValue(ServerContext&, const std::vector<JsonValue>&)>;

    template <class Result, class... Arguments>
    void Add(std::string name, Result (*function)(ServerContext&, Arguments...));

    std::map<std::string, Function, std::less<>> m_functions;
};

} // namespace torvane
