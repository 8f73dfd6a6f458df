#pragma once
#include "engine/base/JsonValue.h"

#include <cstdint>
#include <string>
#include <string_view>

namespace torvane {

// An amount of one of the game's three currencies.
class Currency {
public:
    enum class Type { Cash = 0, Credits = 1, Tradetoken = 2 };

    Currency() = default;
    Currency(int32_t value, Type currencyType) : Value(value), CurrencyType(currencyType) {}
    // Takes the codes of the backend, of content and of icons, in any letter case; throws for any other.
    Currency(int32_t value, std::string_view currencyId);
    // {"value": 100, "currencyId": "SOFT"}
    void ReadFromJson(const JsonValue& json);
    JsonValue WriteJson() const;

    // "CASH", "CREDITS" or "TRADETOKEN", as icons are named.
    std::string_view TextIconId() const;
    // "SOFT", "HARD" or "TRADETOKEN", as the backend writes it.
    std::string_view CurrencyId() const;

    bool operator==(const Currency&) const = default;

    int32_t Value = 0;
    Type CurrencyType = Type::Cash;
};

} // namespace torvane
