#pragma once
#include "player/record/UserService.h"
#include "player/time/TimeService.h"

namespace torvane {

// Earns and spends the three currencies. Amounts change at once; the screens are told and show it in their own time.
class EconomyService {
public:
    // Trade tokens come back by themselves until there are so many.
    static constexpr int32_t MAX_TOKEN = 4;

    int32_t GetCurrency(Currency::Type type) const { return m_player.User.GetCurrency(type); }
    // Never for a negative price: that is none.
    bool CanPay(const Currency& price) const { return price.Value >= 0 && Missing(price).Value == 0; }
    // What the player lacks to pay that.
    Currency Missing(const Currency& price) const;
    // Takes the whole price, or nothing and says so.
    [[nodiscard]] bool Pay(const Currency& price);

    // What a race brings too. `playAnimation`: with icons that fly to the top bar.
    void AddCash(const Currency& income, bool playAnimation = true);
    // What comes back: a fee, a price without goods. It flies to the top bar like income, which it isn't.
    void GiveBack(const Currency& amount);

    // A gift costs 0. The car wears it when the player has that car or is just getting it. False, and nothing, when he
    // has it already or can't pay.
    bool BuyLivery(int32_t liveryId, const Currency& price, bool isCarUnlock = false);

private:
    enum class Reason { Income, Return, Price };
    void Change(Currency::Type type, int64_t change, Reason reason, bool isShown = false);

    UserService& m_player = System<UserService>();
};

} // namespace torvane
