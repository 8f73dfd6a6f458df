#pragma once
#include "core/content/Currency.h"

#include <vector>

namespace torvane {

// One thing that the player gets, whichever document has promised it. Whoever goes by its kind has a switch without
// default: so a new kind doesn't compile until everybody knows it.
struct Reward {
    enum class Kind { Money, Booster, Card, Joker, Livery, Discount };

    static Reward Money(const Currency& amount) {
        return {.kind = Kind::Money, .currency = amount.CurrencyType, .count = amount.Value};
    }
    // The codes of the backend and of content, as Currency knows them.
    static Reward Money(int32_t amount, std::string_view code) { return Money(Currency(amount, code)); }
    static Reward Booster(std::string name, int32_t count = 1) {
        return {.kind = Kind::Booster, .name = std::move(name), .count = count};
    }
    // Of a car: its blueprints.
    static Reward Card(int32_t id, int32_t count = 1) { return {.kind = Kind::Card, .id = id, .count = count}; }
    // Stands in for any blueprint of a car of that category. Each category has a card for its jokers.
    static Reward Joker(int32_t category, int32_t count = 1) {
        return {.kind = Kind::Joker, .id = category, .count = count};
    }
    static constexpr int32_t JokerCard(int32_t category) { return 100 + category; }
    static Reward Livery(int32_t id) { return {.kind = Kind::Livery, .id = id}; }
    // On "Booster", "Cash" or "Credits", in percent. The shop gives it, for as long as the document promises it.
    static Reward Discount(std::string goods, int32_t percent) {
        return {.kind = Kind::Discount, .name = std::move(goods), .count = percent};
    }

    Currency Amount() const { return {count, currency}; }
    bool operator==(const Reward&) const = default;

    Kind kind = Kind::Money;
    Currency::Type currency = Currency::Type::Cash;
    // Of a booster, "GOLD"; of a discount's goods.
    std::string name;
    // A card, a livery, or a joker's category.
    int32_t id = 0;
    int32_t count = 1;
    // Of a booster: it holds no jokers.
    bool isJokerless = false;
};

using Rewards = std::vector<Reward>;

} // namespace torvane
