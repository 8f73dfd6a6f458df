#pragma once
#include "cards/items/Item.h"
#include "core/content/Currency.h"

#include <optional>
#include <string>

namespace torvane {

// Three cards, of which the player keeps one: he wins a draft with every third ranked race in a row. It waits on his
// record until he has taken a card, with the cards that lie before him, also over a restart.
namespace CardDraft {

bool IsOpen();
// The booster that its cards come from.
std::string BoosterName();
// Those that were drawn last; none before the first draw.
std::vector<int32_t> Cards();

// In credits, for three others; it rises with every draw.
Currency RerollPrice();
// Cards have come: they take the place of the last ones; all but the first are paid for. False when he can't.
bool Replace(std::vector<int32_t> cards);
// Gives the card and ends the draft. None, and nothing happens, without a draft or such a card.
std::shared_ptr<Item> Collect(int32_t id);

} // namespace CardDraft

} // namespace torvane
