#pragma once
#include "cards/items/Item.h"
#include "core/content/Currency.h"

#include <optional>
#include <string>

namespace torvane {

// Three cards, of which the player keeps one: he wins a draft with every third ranked race in a row. It waits on his
// record until he has taken a card, also over a restart.
namespace CardDraft {

bool IsOpen();
// The booster that its cards come from.
std::string BoosterName();
// Gives the card and ends the draft. None, and nothing happens, without a draft or such a card.
std::shared_ptr<Item> Collect(int32_t id);

// In credits, after so many draws of the same draft.
Currency RerollPrice(int draws);

} // namespace CardDraft

} // namespace torvane
