#pragma once
#include "app/Program.h"

#include <optional>

namespace torvane {

// The program on a device that keeps its files, from one start to the next.
class Phone {
public:
    explicit Phone(Program::Options options = {});
    ~Phone();

    // Anew, as it is after a sudden end. None goes on from the device's own clock.
    void Start(std::optional<DateTime> now = std::nullopt);

    const std::filesystem::path folder;
    std::optional<Program> program;
    // The running one, also after another start.
    World& world;

private:
    Program::Options m_options;
};

} // namespace torvane
