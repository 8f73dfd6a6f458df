#pragma once
#include "engine/scene/Task.h"
#include "player/record/UserService.h"

#include <set>

namespace torvane {

// Blueprints that a friend has taken off the player, and for which he hasn't got his money yet.
struct ClientTransaction {
    std::string BuyerId;
    int32_t TradedItemId = 0;
    int32_t AmountTraded = 0;
    DateTime Date;
    // The buyer's.
    std::string Name;
    std::string Flag;
};

// What friends have bought. The player's record comes first: the backend forgets a sale once that has its money.
class BlueprintSales {
public:
    // In credits, for each blueprint.
    static constexpr int32_t kReward = 20;

    // Asks for them and raises OnBlueprintsSold when there are any.
    Task<> Load();
    const std::vector<ClientTransaction>& Waiting() const;
    // False, and nothing, for one that has been paid.
    bool Collect(ClientTransaction sale);

private:
    // The record has it as paid.
    bool IsPaid(const ClientTransaction& sale) const;
    Task<> Claim(ClientTransaction sale);

    UserService& m_player = System<UserService>();
    std::vector<ClientTransaction> m_waiting;
    // Whose they are.
    int m_record = -1;
    // Paid ones of which the backend is just hearing, and how many it has heard of.
    std::set<std::string> m_claimed;
    int m_claims = 0;
};

} // namespace torvane
