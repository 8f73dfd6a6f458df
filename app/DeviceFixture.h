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

    void Start() {
        program.reset();
        program = std::make_unique<Program>(Program::Options{.data = folder, .size = {540, 1170}});
        program->world.AdvanceFor(3);
    }

    LogCapture log;
    std::filesystem::path folder = testing::TempDir() + "torvane-" + std::to_string(getpid());
    std::unique_ptr<Program> program;
};

} // namespace torvane
