#pragma once
#include "app/preview/SampleHome.h"
#include "cards/rules/PackQueue.h"
#include "cards/screens/PackOpeningPanel.h"
#include "engine/base/Log.h"
#include "engine/ui/InterfaceFixture.h"
#include "player/record/UserService.h"
#include "ui/common/popups/PopupController.h"

#include <gmock/gmock.h>

namespace torvane {

// A player past the tutorial at home, who has some of everything and goes on by taps. An error in the log is a fault.
class HomeTest : public testing::Test, protected InterfaceAccess {
protected:
    ~HomeTest() override { EXPECT_THAT(log.Texts(Log::Level::Error), testing::IsEmpty()); }

    // Taps through all packs that wait to be shown.
    void OpenPacks() {
        const auto isOver = [this] { return System<PackQueue>().IsEmpty() && !world.Find<PackOpeningPanel>(); };
        PopupController& popups = System<PopupController>();
        WaitUntil(
            [&] {
                if (isOver()) return true;
                // A tap may have opened one before the show began.
                popups.OpenedPanel().empty() ? Tap(world.screen.Size() / 2) : popups.ClosePopup();
                return isOver();
            },
            "the end of the packs", 60);
    }

    LogCapture log;
    SampleHome home;
    World& world = home.world;
    UserService& player = System<UserService>();
};

} // namespace torvane
