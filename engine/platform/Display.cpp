#include "engine/platform/Display.h"

#include <cstdlib>
#include <stdexcept>
#include <unistd.h>
#include <vector>

namespace torvane {

void EnsureDisplay(char** arguments) {
    if (std::getenv("DISPLAY")) return;
    std::vector<const char*> command{"xvfb-run", "--auto-servernum", "--server-args=-screen 0 2048x2732x24"};
    while (*arguments) command.push_back(*arguments++);
    command.push_back(nullptr);
    execvp(command[0], const_cast<char**>(command.data()));
    throw std::runtime_error("there is no display to draw on, and no Xvfb to stand in for it");
}

} // namespace torvane
