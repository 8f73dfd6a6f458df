#pragma once
#include "app/preview/PlayerAtHome.h"
#include "app/tests/DeviceFixture.h"
#include "cards/rules/PackQueue.h"
#include "cards/screens/PackOpeningPanel.h"
#include "engine/ui/InterfaceFixture.h"
#include "ui/common/popups/PopupController.h"

namespace torvane {

// A player at home who goes on by taps.
class HomeTest : public PlayTest, protected InterfaceAccess, protected PlayerAtHome {
protected:
    explicit HomeTest(const Options& options = {}) : PlayerAtHome(options) {}

    static int32_t Cash() { return Player().User.GetCurrency(Currency::Type::Cash); }
    static int32_t Credits() { return Player().User.GetCurrency(Currency::Type::Credits); }
    // The open popup's name; empty without one.
    static std::string Popup() { return System<PopupController>().OpenedPanel(); }
    static Vector2 PlaceOf(const Component& widget) { return widget.Object().Get<Rectangle>()->ScreenRect().Center(); }

    // Taps through all packs that wait to be shown.
    void OpenPacks() {
        const auto isOver = [this] { return System<PackQueue>().IsEmpty() && !world.Find<PackOpeningPanel>(); };
        WaitUntil(
            [&] {
                if (isOver()) return true;
                // A tap may have opened one before the show began.
                Popup().empty() ? Tap(world.screen.Size() / 2) : System<PopupController>().ClosePopup();
                return isOver();
            },
            "the end of the packs", 60);
    }
};

} // namespace torvane
