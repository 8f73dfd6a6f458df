#include "core/content/Currency.h"

#include "engine/base/LetterCase.h"

#include <map>
#include <stdexcept>

namespace torvane {
namespace {

Currency::Type ParseType(std::string_view code) {
    static const std::map<std::string, Currency::Type, std::less<>> kTypes{
        {"hard", Currency::Type::Credits},   {"credits", Currency::Type::Credits},
        {"credit", Currency::Type::Credits}, {"soft", Currency::Type::Cash},
        {"cash", Currency::Type::Cash},      {"tradetoken", Currency::Type::Tradetoken}};
    const auto found = kTypes.find(ToLowerCase(code));
    if (found == kTypes.end()) throw std::invalid_argument(std::string(code) + " isn't a currency");
    return found->second;
}

} // namespace

Currency::Currency(int32_t value, std::string_view currencyId) : Value(value), CurrencyType(ParseType(currencyId)) {}

void Currency::ReadFromJson(const JsonValue& json) {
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
    constexpr std::string_view kIds[] = {"CASH", "CREDITS", "TRADETOKEN"};
    return kIds[static_cast<int>(CurrencyType)];
}

std::string_view Currency::CurrencyId() const {
    constexpr std::string_view kIds[] = {"SOFT", "HARD", "TRADETOKEN"};
    return kIds[static_cast<int>(CurrencyType)];
}

} // namespace torvane
