/*
 * Takes from ICU how a language writes numbers, dates, prices and plurals. Culture::Of and
 * PluralForm build their data at the first request for a language and keep it for the rest of the
 * run. Where ICU fails, each function has a fallback of its own, so callers get a usable result
 * and no error.
 */
#include "engine/base/Culture.h"

#include "engine/base/Format.h"

#include <map>
#include <memory>
#include <unicode/dcfmtsym.h>
#include <unicode/dtfmtsym.h>
#include <unicode/dtptngen.h>
#include <unicode/numfmt.h>
#include <unicode/plurrule.h>

namespace torvane {
namespace {

std::string Utf8(const icu::UnicodeString& text) {
    std::string result;
    text.toUTF8String(result);
    return result;
}

template <size_t Count>
void Copy(const icu::UnicodeString* names, int32_t count, int32_t first, std::array<std::string, Count>& target) {
    // Stops at the end of either array, so that names ICU doesn't supply keep their English
    // defaults.
    for (int32_t i = first; i < count && i - first < static_cast<int32_t>(Count); ++i) {
        target[static_cast<size_t>(i - first)] = Utf8(names[i]);
    }
}

// ICU's "d MMMM" and "M月d日" are formats of ours already, but for the quotes around letters.
std::string MonthDayPattern(const icu::Locale& locale, UErrorCode& status) {
    const std::unique_ptr<icu::DateTimePatternGenerator> generator(
        icu::DateTimePatternGenerator::createInstance(locale, status));
    if (U_FAILURE(status)) return "MMMM dd";
    std::string pattern = Utf8(generator->getBestPattern("MMMMd", status));
    // ICU puts letters to keep in single quotes, our formats in double ones: Spanish d 'de' MMMM
    // becomes d "de" MMMM. Each round removes one single quote, so the loop ends.
    for (size_t quote; (quote = pattern.find('\'')) != std::string::npos;) pattern.replace(quote, 1, "\"");
    return pattern;
}

Culture Make(const std::string& code) {
    const icu::Locale locale(code.c_str());
    UErrorCode status = U_ZERO_ERROR;
    Culture culture;
    const icu::DecimalFormatSymbols numbers(locale, status);
    const icu::DateFormatSymbols dates(locale, status);
    // ICU calls do nothing once the status is a failure, so one check covers both; the culture
    // then keeps its English defaults.
    if (U_FAILURE(status)) return culture;
    culture.decimalPoint = Utf8(numbers.getConstSymbol(icu::DecimalFormatSymbols::kDecimalSeparatorSymbol));
    culture.groupSeparator = Utf8(numbers.getConstSymbol(icu::DecimalFormatSymbols::kGroupingSeparatorSymbol));
    int32_t count = 0;
    const icu::UnicodeString* names = dates.getMonths(count);
    Copy(names, count, 0, culture.monthNames);
    names = dates.getShortMonths(count);
    Copy(names, count, 0, culture.shortMonthNames);
    // ICU's weekdays begin at 1.
    names = dates.getWeekdays(count);
    // Sunday, at 1 in ICU, comes to index 0, where the date format looks for it.
    Copy(names, count, 1, culture.weekdayNames);
    culture.monthDayPattern = MonthDayPattern(locale, status);
    return culture;
}

} // namespace

const Culture& Culture::Invariant() {
    static const Culture invariant;
    return invariant;
}

const Culture& Culture::Of(std::string_view languageCode) {
    static std::map<std::string, Culture, std::less<>> known;
    const auto found = known.find(languageCode);
    if (found != known.end()) return found->second;
    // A map's elements stay where they are when others are added, so the returned reference
    // remains valid.
    return known.emplace(languageCode, Make(std::string(languageCode))).first->second;
}

std::string PriceText(std::string_view languageCode, double price, std::string_view currencyCode) {
    UErrorCode status = U_ZERO_ERROR;
    const icu::Locale locale(std::string(languageCode).c_str());
    const std::unique_ptr<icu::NumberFormat> format(icu::NumberFormat::createCurrencyInstance(locale, status));
    if (U_SUCCESS(status))
        format->setCurrency(icu::UnicodeString::fromUTF8(currencyCode).getTerminatedBuffer(), status);
    // Covers both failures, no format for the language and a currency that is refused: the price
    // then has two decimals and the code behind it.
    if (U_FAILURE(status)) return Format("{0:0.00} {1}", price, currencyCode);
    icu::UnicodeString text;
    return Utf8(format->format(price, text));
}

std::string PluralForm(std::string_view languageCode, double number) {
    static std::map<std::string, std::unique_ptr<icu::PluralRules>, std::less<>> known;
    auto found = known.find(languageCode);
    if (found == known.end()) {
        UErrorCode status = U_ZERO_ERROR;
        const std::string code(languageCode);
        // Missing rules are kept as null too, so ICU isn't asked again and that language gets
        // "other" for every number.
        found = known.emplace(code, icu::PluralRules::forLocale(icu::Locale(code.c_str()), status)).first;
    }
    return found->second ? Utf8(found->second->select(number)) : "other";
}

} // namespace torvane
