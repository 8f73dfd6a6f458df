/*
 * Turns currency codes into types and types into texts, and reads and writes amounts as JSON.
 * ReadFromJson builds its result with the constructor that takes a code, which asks FindType, so
 * all three accept the same codes.
 */
#include "core/content/Currency.h"

#include "engine/base/LetterCase.h"

#include <map>
#include <stdexcept>

namespace torvane {

std::optional<Currency::Type> Currency::FindType(std::string_view code) {
    // Keys must be in lower case, because the code is lowered before the search.
    static const std::map<std::string, Type, std::less<>> kCodes{
        {"hard", Type::Credits}, {"credits", Type::Credits}, {"credit", Type::Credits},
        {"soft", Type::Cash},    {"cash", Type::Cash},       {"tradetoken", Type::Tradetoken}};
    const auto found = kCodes.find(ToLowerCase(code));
    return found == kCodes.end() ? std::nullopt : std::optional(found->second);
}

Currency::Currency(int32_t value, std::string_view currencyId) : Value(value) {
    const std::optional<Type> type = FindType(currencyId);
    if (!type) throw std::invalid_argument(std::string(currencyId) + " isn't a currency");
    CurrencyType = *type;
}

void Currency::ReadFromJson(const JsonValue& json) {
    // Null resets the amount to 0 Cash. An object needs both fields; without one the call throws
    // and leaves the amount as it was.
    if (json.IsNull()) {
        *this = {};
        return;
    }
    const JsonValue* value = json.Find("value");
    if (!value) throw std::invalid_argument("Can't find value data in json: " + json.Write());
    const JsonValue* code = json.Find("currencyId");
    if (!code) throw std::invalid_argument("Can't find currencyId data in json: " + json.Write());
    *this = Currency(value->AsInteger<int32_t>(), code->AsText());
}

JsonValue Currency::WriteJson() const {
    return JsonValue::Object{{"value", Value}, {"currencyId", std::string(CurrencyId())}};
}

std::string_view Currency::TextIconId() const {
    // Indexed by the value of Type, so the order has to follow the enum: Credits is 1 and gives
    // "CREDITS".
    constexpr std::string_view kIds[] = {"CASH", "CREDITS", "TRADETOKEN"};
    return kIds[static_cast<int>(CurrencyType)];
}

std::string_view Currency::CurrencyId() const {
    constexpr std::string_view kIds[] = {"SOFT", "HARD", "TRADETOKEN"};
    return kIds[static_cast<int>(CurrencyType)];
}

} // namespace torvane
