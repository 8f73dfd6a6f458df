#pragma once
#include "app/Program.h"

#include <span>

namespace torvane {

// What the program was told when it was started.
class CommandLine {
public:
    // Throws what the player should read when he has mistyped something.
    explicit CommandLine(std::span<char* const> words);
    // A line for each option.
    static std::string Help();

    Program::Options options{.size = {563, 1218}};
    // None for a window.
    std::filesystem::path pictures;
    int seconds = 12;
    // Nothing says what to play.
    bool isOpen = true;

private:
    struct Option;
    static const Option kOptions[];

    void SetSize(const std::string& text);
};

} // namespace torvane
