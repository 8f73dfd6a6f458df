#pragma once
#include "hq/rules/DepartmentSlots.h"

namespace torvane {

// What waits to be done in a building. Its screen shows all of it, its billboard the first that applies.
struct BuildingBadges {
    enum class Badge { None, Income, Find, Recycled, New, Replace, Upgrade };

    // The day's cash of merchandise, the researchers' finds or the cash for recycled cards is ready to be collected.
    bool hasIncome = false;
    bool hasFind = false;
    bool hasRecycled = false;
    // A card has come that the player hasn't looked at there. Not before the main tutorial is done.
    bool hasNewCard = false;
    // Empty, though a card at rest would fit.
    DepartmentSlots::Slots slotsToFill;
    // Whose cards are beaten by one at rest.
    DepartmentSlots::Slots slotsToImprove;
    // The first card of each group that can be raised now.
    ItemList cardsToUpgrade;

    Badge Shown() const;

    static BuildingBadges Of(BuildingType building);
};

// Notes in the player's record what waits in all buildings. True when something has come since the last time, or a
// whole building that he doesn't know of yet: that lights up the way to the facilities.
bool NoteWhatWaits();

} // namespace torvane
