#pragma once
#include "player/money/EconomyService.h"
#include "player/money/MoneyMemory.h"

namespace torvane {

// What sponsors pay beside the races. Within three hours it is no more than the marketing cards in use allow.
class Sponsorship : public WorldSystem {
public:
    static constexpr std::chrono::hours kWindow{3};

    int32_t GetSoftCurrencyCap() const;
    DateTime NextSoftCapReset() const { return m_player.Part<MoneyMemory>().LastSoftCapReset + kWindow; }
    int32_t GetSoftEarnedToday();
    int32_t GetEarnableAmount();

    // Pays the whole amount as long as anything is left of the limit, and nothing after that.
    void AddCash(int32_t amount, bool playAnimation = true);
    // Begins a new window.
    void Refreshcapacity();
    // The race pass brings a free one.
    Currency GetResetCapacityPrice() const;
    // The same before its time, for that price. False when he has earned nothing yet or can't pay.
    bool ConfirmRefreshCapacity();

    // Opens the next window once its time has come.
    void CheckTime();
    void BeginFrame() override;

private:
    bool HasFreeReset() const;
    // An earlier version of the game kept what a race had earned beyond the limit for the next window.
    void PayHeldCash();

    UserService& m_player = System<UserService>();
    EconomyService& m_economy = System<EconomyService>();
    double m_nextCheck = 60;
};

} // namespace torvane
