/*
 * Holds the steps shared by the trade popups: finding a car, reporting a failed answer, and
 * closing with the new blueprint.
 */
#include "ui/popups/trade/TradedCar.h"

#include "cards/rules/PackQueue.h"
#include "core/audio/SoundManager.h"
#include "garage/rules/GarageManager.h"
#include "player/record/KnownCard.h"
#include "social/rules/FriendPopups.h"
#include "ui/common/home/BottomPanelController.h"
#include "ui/common/popups/PopupController.h"

namespace torvane {

std::shared_ptr<Item> FindCar(int32_t id) { return id > 0 ? FindKnownCard(id) : nullptr; }

bool TellAnswer(TradeAnswer answer) {
    if (answer == TradeAnswer::Yes) return true;
    // A plain no is told as GONE, and any other answer but a yes as UNREACHABLE.
    System<PopupController>().LeaveFor(TradeError{answer == TradeAnswer::No ? "GONE" : "UNREACHABLE"});
    return false;
}

void CloseWithBlueprint(int32_t car) {
    System<PopupController>().ClosePopup();
    System<SoundManager>().PlaySound("Blueprint", 0.3f);
    auto& garage = System<GarageManager>();
    auto* tabs = FindSystem<BottomPanelController>();
    // Only a car that can now be unlocked leads to the workshop. Without the tabs, or for other
    // cars, the card is shown through the pack queue.
    if (!tabs || !FindItem(garage.CarsToUnlock(), car)) return System<PackQueue>().ShowCards({car});
    // Set before the tab opens, so that the workshop can find it when it does.
    garage.CarToShow = car;
    tabs->OnWorkshopClicked(true);
}

} // namespace torvane
