#pragma once
#include <string>
#include <string_view>
#include <vector>

namespace torvane {

// The game's log. It goes to the standard error stream, or to the innermost LogCapture that lives.
class Log {
public:
    enum class Level { Information, Warning, Error };
    struct Line {
        Level level;
        std::string text;
        bool operator==(const Line&) const = default;
    };

    static void Information(std::string_view text) { Write(Level::Information, text); }
    static void Warning(std::string_view text) { Write(Level::Warning, text); }
    static void Error(std::string_view text) { Write(Level::Error, text); }

private:
    static void Write(Level level, std::string_view text);
};

// Takes the log's lines for as long as it lives, so that tests can read them.
class LogCapture {
public:
    LogCapture();
    ~LogCapture();
    LogCapture(const LogCapture&) = delete;
    LogCapture& operator=(const LogCapture&) = delete;

    // The texts of all lines so far, oldest first; of one level alone when it is given.
    std::vector<std::string> Texts() const;
    std::vector<std::string> Texts(Log::Level level) const;

private:
    friend class Log;
    std::vector<Log::Line> m_lines;
    LogCapture* m_outer;
};

} // namespace torvane
