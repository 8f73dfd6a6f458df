#pragma once
#include <array>
#include <optional>
#include <string_view>
#include <type_traits>

namespace torvane {

// The names of an enumeration's values as the code writes them, for layouts, logs and what stores names. Values from
// -1 to 126 have names.

namespace enums {

template <auto Value>
constexpr std::string_view NameOf() {
    // "... [Value = torvane::Anchor::Middle]" for a named value, "... [Value = (torvane::Anchor)7]" for any other.
    std::string_view text = __PRETTY_FUNCTION__;
    text = text.substr(text.find("Value = ") + 8);
    text.remove_suffix(1);
    if (text.starts_with('(')) return {};
    return text.substr(text.rfind(':') + 1);
}

template <class Enum, size_t... Index>
constexpr auto AllNames(std::index_sequence<Index...>) {
    return std::array<std::string_view, sizeof...(Index)>{
        NameOf<static_cast<Enum>(static_cast<std::underlying_type_t<Enum>>(static_cast<int>(Index) - 1))>()...};
}

template <class Enum>
inline constexpr auto kNames = AllNames<Enum>(std::make_index_sequence<128>());

} // namespace enums

// Empty for a value without a name.
template <class Enum>
constexpr std::string_view EnumName(Enum value) {
    const auto index = static_cast<long long>(value) + 1;
    return index >= 0 && index < 128 ? enums::kNames<Enum>[static_cast<size_t>(index)] : std::string_view();
}

template <class Enum>
constexpr std::optional<Enum> EnumFromName(std::string_view name) {
    if (name.empty()) return std::nullopt;
    for (size_t i = 0; i < enums::kNames<Enum>.size(); ++i) {
        if (enums::kNames<Enum>[i] == name) return static_cast<Enum>(static_cast<int>(i) - 1);
    }
    return std::nullopt;
}

} // namespace torvane
