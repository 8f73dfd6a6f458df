#pragma once
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/platform/Settings.h"

namespace torvane {

// A record among the settings, as a text. One that can't be read is reported and counts as missing, so that nothing
// stops for good because of it.
template <class T>
std::optional<T> GetRecord(const Settings& settings, std::string_view key) {
    const std::string text = settings.GetString(key);
    if (text.empty()) return std::nullopt;
    try {
        return ParseJson<T>(text);
    } catch (const std::exception& error) {
        Log::Error(Format("The stored {0} can't be read: {1}", key, error.what()));
        return std::nullopt;
    }
}

template <class T>
void SetRecord(Settings& settings, std::string_view key, const T& record) {
    settings.SetString(key, ToJson(record).Write());
}

} // namespace torvane
