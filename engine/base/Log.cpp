/*
 * Every line passes through Write, which appends it to the current capture or else prints it to
 * stderr. Captures form a stack linked through m_outer: constructing one makes it current and
 * destroying it restores the one before, so they must end in reverse order.
 */
#include "engine/base/Log.h"

#include <cstdio>
#include <mutex>

namespace torvane {
namespace {

// For the captures and their lines: sounds are decoded beside the game, and tell there what is wrong with them.
std::mutex g_mutex;
LogCapture* g_capture = nullptr;

} // namespace

void Log::Write(Level level, std::string_view text) {
    const std::lock_guard lock(g_mutex);
    if (g_capture) {
        g_capture->m_lines.push_back({level, std::string(text)});
        return;
    }
    constexpr const char* kNames[] = {"", "warning: ", "error: "};
    // The view need not end in a zero, so its length goes along.
    std::fprintf(stderr, "%s%.*s\n", kNames[static_cast<int>(level)], static_cast<int>(text.size()), text.data());
}

LogCapture::LogCapture() {
    const std::lock_guard lock(g_mutex);
    m_outer = std::exchange(g_capture, this);
}

LogCapture::~LogCapture() {
    const std::lock_guard lock(g_mutex);
    g_capture = m_outer;
}

std::vector<std::string> LogCapture::Texts() const {
    // Other threads may still be appending, so the texts are copied under the lock.
    const std::lock_guard lock(g_mutex);
    std::vector<std::string> texts;
    for (const Log::Line& line : m_lines) texts.push_back(line.text);
    return texts;
}

std::vector<std::string> LogCapture::Texts(Log::Level level) const {
    const std::lock_guard lock(g_mutex);
    std::vector<std::string> texts;
    for (const Log::Line& line : m_lines) {
        if (line.level == level) texts.push_back(line.text);
    }
    return texts;
}

} // namespace torvane
