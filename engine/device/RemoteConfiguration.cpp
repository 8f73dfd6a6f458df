/*
 * Gathers fetched settings in one map, from which the getters answer without waiting. Fetches of
 * different types add up there, and one that doesn't succeed changes nothing. The vendor's
 * services also take a frame for each step and throw when they can't be reached.
 */
#include "engine/device/RemoteConfiguration.h"

#include <stdexcept>

namespace torvane {
namespace {

// Null tells a missing key from a stored false or 0.
const JsonValue* Find(const RemoteConfiguration::Values& values, const std::string& key) {
    const auto found = values.find(key);
    return found == values.end() ? nullptr : &found->second;
}

} // namespace

Task<RemoteConfiguration::Status> RemoteConfiguration::Fetch(const std::string& type) {
    // Copied because the coroutine keeps only a reference, and the caller's text may be gone after
    // the frame.
    const std::string wanted = type;
    co_await NextFrame();
    if (answer == Status::Success) {
        // After {a: 1}, a fetch of {a: 2, b: 3} leaves a = 2 and b = 3.
        for (const auto& [key, value] : available[wanted]) m_fetched[key] = value;
    }
    co_return answer;
}

bool RemoteConfiguration::GetBool(const std::string& key, bool missing) const {
    const JsonValue* value = Find(m_fetched, key);
    return value ? value->AsBool() : missing;
}

int RemoteConfiguration::GetInt(const std::string& key, int missing) const {
    const JsonValue* value = Find(m_fetched, key);
    return value ? value->AsInteger<int>() : missing;
}

std::string RemoteConfiguration::GetString(const std::string& key, const std::string& missing) const {
    const JsonValue* value = Find(m_fetched, key);
    return value ? value->AsText() : missing;
}

std::string RemoteConfiguration::GetJson(const std::string& key) const {
    const JsonValue* value = Find(m_fetched, key);
    return value ? value->Write() : "{}";
}

std::vector<std::string> RemoteConfiguration::Keys() const {
    std::vector<std::string> keys;
    for (const auto& [key, value] : m_fetched) keys.push_back(key);
    return keys;
}

Task<> VendorServices::Initialize() {
    co_await NextFrame();
    if (!isReachable) throw std::runtime_error("The services can't be reached");
}

Task<> VendorServices::SignInAnonymously() {
    co_await NextFrame();
    if (!isReachable) throw std::runtime_error("The sign-in can't be reached");
    m_isSignedIn = true;
}

} // namespace torvane
