#pragma once
#include <array>
#include <string>
#include <string_view>

namespace torvane {

// How a language writes numbers and dates. What is stored or sent always uses the invariant culture.
class Culture {
public:
    static const Culture& Invariant();
    // By language code, "en" or "fr". An unknown code is written like English.
    static const Culture& Of(std::string_view languageCode);

    std::string decimalPoint = ".";
    std::string groupSeparator = ",";
    std::array<std::string, 12> monthNames{"January", "February", "March",     "April",   "May",      "June",
                                           "July",    "August",   "September", "October", "November", "December"};
    std::array<std::string, 12> shortMonthNames{"Jan", "Feb", "Mar", "Apr", "May", "Jun",
                                                "Jul", "Aug", "Sep", "Oct", "Nov", "Dec"};
    std::array<std::string, 7> weekdayNames{"Sunday",   "Monday", "Tuesday", "Wednesday",
                                            "Thursday", "Friday", "Saturday"};
    // Of a day in a year, as a date format: "MMMM dd".
    std::string monthDayPattern = "MMMM dd";
};

// A price as a language writes it: "€4.99" or "4,99 €". The currency is an ISO 4217 code.
std::string PriceText(std::string_view languageCode, double price, std::string_view currencyCode);

// The form in which a language puts words beside a number: "one", "few", "other" and so on.
std::string PluralForm(std::string_view languageCode, double number);

} // namespace torvane
