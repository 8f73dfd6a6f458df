/*
 * Runs the card draft on the DraftMemory of the player's record; nothing is kept here. Replace
 * lays out cards and counts the draw, that count sets the next price, and Collect gives a card and
 * resets the draft for the next one.
 */
#include "cards/rules/CardDraft.h"

#include "cards/rules/DraftMemory.h"
#include "core/locale/LocalizationHelpers.h"
#include "player/money/EconomyService.h"
#include "player/record/UserService.h"

namespace torvane::CardDraft {
namespace {

DraftMemory& Record() { return System<UserService>().Part<DraftMemory>(); }

} // namespace

bool IsOpen() { return Record().OpenCardDraft == 1; }

std::string BoosterName() { return "DRAFT_" + LocalizationHelpers::GetRarity(Record().CardDraftRarityIndex); }

std::vector<int32_t> Cards() { return Record().CardDraftCards; }

Currency RerollPrice() {
    constexpr std::array kPrices{15, 20, 25, 30};
    const auto last = static_cast<int32_t>(kPrices.size()) - 1;
    // Draws 1, 2 and 3 lead to 15, 20 and 25 credits; from the fourth on it stays at 30.
    return Currency::Credits(kPrices.at(static_cast<size_t>(std::clamp(Record().CardDraftDraws - 1, 0, last))));
}

bool Replace(std::vector<int32_t> cards) {
    const bool isFirst = Record().CardDraftDraws == 0;
    // Paid before anything changes: when the money is lacking, the old cards and the count remain.
    if (!isFirst && !System<EconomyService>().Pay(RerollPrice())) return false;
    Record().CardDraftCards = std::move(cards);
    ++Record().CardDraftDraws;
    System<UserService>().RequestSaveUser();
    return true;
}

std::shared_ptr<Item> Collect(int32_t id) {
    UserService& player = System<UserService>();
    if (!IsOpen()) return nullptr;
    // Given before the draft is closed, so a card that can't be given leaves it open.
    auto card = player.GiveCard(id);
    if (!card) return nullptr;
    Record().OpenCardDraft = 0;
    Record().CardDraftCards.clear();
    Record().CardDraftDraws = 0;
    player.RequestSaveUser();
    return card;
}

} // namespace torvane::CardDraft
