#include "engine/platform/Display.h"

#include <cstdlib>
#include <fstream>
#include <iterator>
#include <stdexcept>
#include <string>
#include <unistd.h>
#include <vector>

namespace torvane {

void EnsureDisplay(std::initializer_list<const char*> moreArguments) {
    if (std::getenv("DISPLAY")) return;
    std::ifstream file("/proc/self/cmdline", std::ios::binary);
    const std::string arguments{std::istreambuf_iterator<char>(file), {}};
    std::vector<const char*> command{"xvfb-run", "--auto-servernum", "--server-args=-screen 0 2048x2732x24"};
    // Each argument ends with a zero.
    for (size_t start = 0; start < arguments.size(); start = arguments.find('\0', start) + 1) {
        command.push_back(arguments.c_str() + start);
    }
    command.insert(command.end(), moreArguments);
    command.push_back(nullptr);
    execvp(command[0], const_cast<char**>(command.data()));
    throw std::runtime_error("there is no display to draw on, and no Xvfb to stand in for it");
}

} // namespace torvane
