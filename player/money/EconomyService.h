#pragma once
#include "player/record/UserService.h"
#include "player/time/TimeService.h"

namespace torvane {

// Earns and spends the three currencies: "SOFT" is cash, "HARD" credits, "TRADETOKEN" trade tokens. Amounts change at
// once; the screens are told and show it in their own time.
class EconomyService {
public:
    // Trade tokens come back by themselves until there are so many.
    static constexpr int32_t MAX_TOKEN = 4;

    int32_t GetCurrency(std::string_view code) const { return m_player.User.GetCurrency(code); }
    bool CanBuyItem(std::string_view code, int32_t cost) const { return GetCurrency(code) >= cost; }

    // Cash from a race's sponsors goes through Sponsorship. `playAnimation`: with icons that fly to the top bar.
    void AddCash(const std::string& code, int32_t amount, bool playAnimation = true);
    // Whether it can be paid is for the caller to see to; what is missing is let off. False for a negative cost.
    bool BuyItem(const std::string& code, int32_t cost);

    // For credits, or as a gift for 0. The car wears it when the player has that car or is just getting it. False when
    // he can't pay.
    bool BuyLivery(int32_t liveryId, int32_t price, bool isCarUnlock = false);

private:
    void Change(const std::string& code, int64_t change, bool isShown);

    UserService& m_player = World::Current().System<UserService>();
};

} // namespace torvane
