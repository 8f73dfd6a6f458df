#pragma once
#include "engine/device/Store.h"
#include "engine/ui/Button.h"
#include "ui/common/home/MainMenuController.h"
#include "ui/common/popups/PopupScheduler.h"

namespace torvane {

// For players who tap wherever chance has it. Both hold until the home is loaded again.

// He stays at home: no way leads to a race, nor to the settings, where another language starts the game anew.
inline void CloseRaces() {
    World& world = World::Current();
    for (const char* way : {"PlayButton", "OptionsButton"}) {
        if (SceneObject* button = world.FindObject(way)) button->SetActive(false);
    }
    if (SceneObject* banners = world.FindObject("EventBanners")) banners->SetActive(false);
}

// Nothing is offered to him, and nothing sold.
inline void CloseShop() {
    System<PopupScheduler>().areOffersSilent = true;
    System<Store>().refusal = PurchaseFailure::UserCancelled;
    World& world = World::Current();
    if (SceneObject* banners = world.FindObject("OfferBanners")) banners->SetActive(false);
    const SceneObject& panel = *System<MainMenuController>().mainPanels.at(static_cast<size_t>(PanelTag::SHOP));
    for (SceneObject* shop : std::vector<SceneObject*>(panel.Children())) {
        DestroyNow(*shop);
    }
}

} // namespace torvane
