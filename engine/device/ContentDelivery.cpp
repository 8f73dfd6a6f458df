/*
 * Answers from `files` after a frame, as a server would, and throws inside the task when it can't.
 */
#include "engine/device/ContentDelivery.h"

#include <functional>
#include <stdexcept>

namespace torvane {

Task<ContentDelivery::Entry> ContentDelivery::FindEntry(std::string, std::string, std::string path) {
    co_await NextFrame();
    const auto found = files.find(path);
    if (!isReachable || found == files.end()) throw std::runtime_error("Web request failed: " + path);
    // The path serves as the id too, so GetContent finds it in the same map. The hash follows the
    // bytes.
    co_return Entry{path, path, std::to_string(std::hash<std::string>()(found->second))};
}

Task<std::string> ContentDelivery::GetContent(std::string, std::string entryId) {
    co_await NextFrame();
    const auto found = files.find(entryId);
    if (!isReachable || found == files.end()) throw std::runtime_error("Web request failed: " + entryId);
    co_return found->second;
}

} // namespace torvane
