#pragma once
#include "engine/base/JsonValue.h"

#include <array>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace torvane {

// An amount of one of the game's three currencies.
class Currency {
public:
    enum class Type { Cash = 0, Credits = 1, Tradetoken = 2 };
    static constexpr std::array kTypes{Type::Cash, Type::Credits, Type::Tradetoken};

    Currency() = default;
    Currency(int32_t value, Type currencyType) : Value(value), CurrencyType(currencyType) {}
    // Throws for a code that FindType doesn't know.
    Currency(int32_t value, std::string_view currencyId);
    static Currency Cash(int32_t value) { return {value, Type::Cash}; }
    static Currency Credits(int32_t value) { return {value, Type::Credits}; }
    static Currency Tradetokens(int32_t value) { return {value, Type::Tradetoken}; }

    // Knows the codes of the backend, of content and of icons, in any letter case.
    static std::optional<Type> FindType(std::string_view code);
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
