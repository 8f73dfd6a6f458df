#pragma once
#include "engine/base/JsonValue.h"
#include "engine/scene/Signal.h"
#include "engine/scene/System.h"
#include "engine/scene/Task.h"

#include <map>
#include <string>

namespace torvane {

// Switches and values that the game's makers can change from afar. A fetch brings them; until then, and where one is
// missing, the caller's own value counts. This one answers from what it was given.
class RemoteConfiguration {
public:
    enum class Status { None = 0, Failed = 1, Success = 2, Pending = 3 };
    using Values = std::map<std::string, JsonValue>;

    virtual ~RemoteConfiguration() = default;
    // The settings of a type; the game's own have none.
    virtual Task<Status> Fetch(const std::string& type = {});

    bool HasKey(const std::string& key) const { return m_fetched.contains(key); }
    bool GetBool(const std::string& key, bool missing = false) const;
    int GetInt(const std::string& key, int missing = 0) const;
    std::string GetString(const std::string& key, const std::string& missing = {}) const;
    // Any value as JSON text; "{}" when it is missing.
    std::string GetJson(const std::string& key) const;
    std::vector<std::string> Keys() const;

    // What the next fetches bring, and whether they come.
    std::map<std::string, Values> available;
    Status answer = Status::Success;

private:
    Values m_fetched;
};

// The vendor's own services, without which the remote configuration doesn't answer.
class VendorServices {
public:
    virtual ~VendorServices() = default;
    // Fails when they can't be reached.
    virtual Task<> Initialize();
    bool IsSignedIn() const { return m_isSignedIn; }
    virtual Task<> SignInAnonymously();

    bool isReachable = true;

private:
    bool m_isSignedIn = false;
};

} // namespace torvane
