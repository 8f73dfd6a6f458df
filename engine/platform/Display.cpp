#include "engine/platform/Display.h"

#include <csignal>
#include <cstdlib>
#include <fcntl.h>
#include <stdexcept>
#include <string>
#include <sys/prctl.h>
#include <unistd.h>

namespace torvane {
namespace {

// In the new process: becomes the display's server, which picks a free number and writes it into the pipe.
[[noreturn]] void BecomeServer(int pipeEnd) {
    prctl(PR_SET_PDEATHSIG, SIGTERM);
    const int nowhere = open("/dev/null", O_WRONLY);
    dup2(nowhere, STDOUT_FILENO);
    dup2(nowhere, STDERR_FILENO);
    const std::string number = std::to_string(pipeEnd);
    // Without -noreset it begins anew whenever nobody is connected, and turns away whoever comes just then.
    execlp("Xvfb", "Xvfb", "-displayfd", number.c_str(), "-noreset", "-screen", "0", "2048x2732x24", "-nolisten", "tcp",
           nullptr);
    _exit(1);
}

// Up to the end of the line, which the server writes when it is ready; empty when it has ended.
std::string ReadLine(int pipeEnd) {
    std::string line;
    for (char letter = 0; read(pipeEnd, &letter, 1) == 1 && letter != '\n';) line += letter;
    return line;
}

} // namespace

void EnsureDisplay() {
    if (std::getenv("DISPLAY")) return;
    int ends[2];
    if (pipe(ends) != 0) throw std::runtime_error("there is no pipe to be had");
    if (fork() == 0) BecomeServer(ends[1]);
    close(ends[1]);
    const std::string number = ReadLine(ends[0]);
    close(ends[0]);
    if (number.empty()) throw std::runtime_error("there is no display to draw on, and no Xvfb to stand in for it");
    setenv("DISPLAY", (":" + number).c_str(), true);
}

} // namespace torvane
