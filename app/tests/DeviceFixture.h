#pragma once
#include "app/preview/Phone.h"
#include "backend/local/LocalBackend.h"
#include "engine/base/Log.h"

#include <gmock/gmock.h>

namespace torvane {

// A game that is played. An error in the log is a fault.
class PlayTest : public testing::Test {
protected:
    ~PlayTest() override {
        if (!expectsErrors) EXPECT_THAT(log.Texts(Log::Level::Error), testing::IsEmpty());
    }

    // What goes wrong with the backend. Whoever looks for trouble also finds it in the log.
    LocalBackend::Faults& Faults() {
        expectsErrors = true;
        return System<LocalBackend>().faults;
    }

    LogCapture log;
    bool expectsErrors = false;
};

// The whole program, from its first frame on and from one start to the next.
class DeviceTest : public PlayTest, protected Phone {
protected:
    DeviceTest() : Phone({.size = {540, 1170}}) { world.AdvanceFor(3); }
};

} // namespace torvane
