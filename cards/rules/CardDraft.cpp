#include "cards/rules/CardDraft.h"

#include "core/locale/LocalizationHelpers.h"
#include "player/record/UserService.h"

namespace torvane::CardDraft {

bool IsOpen() { return System<UserService>().BackendPlayerData.OpenCardDraft == 1; }

std::string BoosterName() {
    const Player& record = System<UserService>().BackendPlayerData;
    return "DRAFT_" + LocalizationHelpers::GetRarity(record.CardDraftRarityIndex.value_or(0));
}

std::shared_ptr<Item> Collect(int32_t id) {
    UserService& player = System<UserService>();
    if (!IsOpen()) return nullptr;
    auto card = player.GiveCard(id);
    if (!card) return nullptr;
    player.BackendPlayerData.OpenCardDraft = 0;
    player.RequestSaveUser();
    return card;
}

Currency RerollPrice(int draws) {
    constexpr std::array kPrices{15, 20, 25, 30};
    const auto last = static_cast<int>(kPrices.size()) - 1;
    return Currency::Credits(kPrices.at(static_cast<size_t>(std::clamp(draws - 1, 0, last))));
}

} // namespace torvane::CardDraft
