#include "player/record/User.h"

namespace torvane {

int32_t User::GetCurrency(std::string_view code) const {
    const auto found = currencies.find(code);
    return found == currencies.end() ? 0 : found->second;
}

void User::SetCurrency(std::string_view code, int32_t value) {
    // What content writes where it doesn't know the currency.
    if (code == "???") return;
    currencies.insert_or_assign(std::string(code), std::max(0, value));
}

float User::RankedWinRate() const {
    if (TotalRankedRacesCompeted == 0) return 0;
    return static_cast<float>(TotalRankedRacesWon) / static_cast<float>(TotalRankedRacesCompeted);
}

} // namespace torvane
