#pragma once
#include "app/Program.h"
#include "engine/base/Log.h"

#include <filesystem>
#include <gmock/gmock.h>
#include <unistd.h>

namespace torvane {

// The program on a device that keeps its files, from one start to the next.
class DeviceTest : public testing::Test {
protected:
    DeviceTest() {
        std::filesystem::remove_all(folder);
        Start();
    }
    ~DeviceTest() override {
        program.reset();
        std::filesystem::remove_all(folder);
    }

    // Anew, as it is after a sudden end. None goes on from the device's own clock.
    void Start(std::optional<DateTime> now = std::nullopt) {
        program.reset();
        program = std::make_unique<Program>(Program::Options{.data = folder, .size = {540, 1170}});
        if (now) program->world.clock.SetUtcNow(*now);
        program->world.AdvanceFor(3);
    }

    LogCapture log;
    std::filesystem::path folder = std::filesystem::temp_directory_path() / ("torvane-" + std::to_string(getpid()));
    std::unique_ptr<Program> program;
};

} // namespace torvane
