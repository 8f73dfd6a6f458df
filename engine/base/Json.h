/*
 * Converts between C++ values and JsonValue, choosing the way by the type at compile time.
 * ReadJson and ToJson are the two centres: for records, lists, maps and holders they call helpers
 * or themselves again for each part, until a plain value is reached. An error thrown deep inside
 * is caught at each level on its way out and thrown on with that level's step put before the path.
 * ParseJson goes from text through JsonValue to the finished value.
 */
#pragma once
#include "engine/base/Contains.h"
#include "engine/base/EnumNames.h"
#include "engine/base/Format.h"
#include "engine/base/JsonValue.h"
#include "engine/base/Members.h"

#include <map>
#include <memory>
#include <optional>
#include <type_traits>

namespace torvane {

// Records and JSON. Members travel in the order in which the record names them, enumerations as integers, empty
// optionals and pointers as null, dates as "2026-12-31T23:59:59.000Z". Files written by hand may name an enumeration's
// value instead. Reading keeps the record's own value for a member that the text lacks, and says with the path to the
// culprit ("Cars[3].Mass") what doesn't fit. A record that must give back what it doesn't know holds a member
// `JsonValue::Object unknownMembers`, which MEMBERS leaves out.

template <class T>
JsonValue ToJson(const T& value);
// Reads over what `value` already holds. If it throws halfway, the parts read before the error
// keep their new content.
template <class T>
void ReadJson(const JsonValue& json, T& value);

// Starts from T{}, so T needs a default constructor, and its member initializers are what absent
// members end up with.
template <class T>
T FromJson(const JsonValue& json) {
    T value{};
    ReadJson(json, value);
    return value;
}
template <class T>
T ParseJson(std::string_view text) {
    return FromJson<T>(JsonValue::Parse(text));
}

namespace json {

template <class T>
inline constexpr bool isMap = false;
// Matches maps with the standard order only. A map with a comparator of its own falls through to
// the branch for lists.
template <class Key, class T>
inline constexpr bool isMap<std::map<Key, T>> = true;
template <class T>
inline constexpr bool isHolder = false;
template <class T>
inline constexpr bool isHolder<std::optional<T>> = true;
template <class T>
inline constexpr bool isHolder<std::shared_ptr<T>> = true;
// The mere presence of a field with this name switches the behaviour on.
template <class T>
concept KeepsUnknown = requires(T& record) { record.unknownMembers; };
// A type that isn't a plain record brings its own two functions.
template <class T>
concept Custom = requires(T& value, const JsonValue& json) {
    { std::as_const(value).WriteJson() } -> std::same_as<JsonValue>;
    // Both functions are needed. With only one of them the type isn't Custom and is handled by the
    // later branches.
    value.ReadFromJson(json);
};

template <class T>
void ReadRecord(const JsonValue& json, T& record) {
    const JsonValue::Object& members = json.AsObject();
    std::vector<std::string_view> known;
    // Writers keep the order of the members, so the next one is nearly always the one asked for.
    size_t next = 0;
    // Each member is searched from `next` onwards and round to the start. With keys a, x, b the
    // member a is found at once and `next` becomes 1; b is found on the second try and `next`
    // becomes 3, which the remainder turns into 0.
    T::VisitMembers(record, [&](const char* name, auto& member) {
        if constexpr (KeepsUnknown<T>) known.emplace_back(name);
        // With no members the loop doesn't run, so the remainder never divides by 0. A member not
        // found leaves both `next` and the record's value alone.
        for (size_t tried = 0; tried < members.size(); ++tried) {
            const auto& [key, value] = members[(next + tried) % members.size()];
            if (key != name) continue;
            next += tried + 1;
            try {
                ReadJson(value, member);
            } catch (JsonError& error) {
                throw error.Inside(name);
            }
            // Leaves only the lambda; the visit goes on with the next member.
            return;
        }
    });
    if constexpr (KeepsUnknown<T>) {
        // Without this, reading into a record already in use would pile up the unknown members of
        // both texts.
        record.unknownMembers.clear();
        for (const auto& member : members) {
            if (!Contains(known, member.first)) record.unknownMembers.push_back(member);
        }
    }
}

template <class T>
JsonValue WriteRecord(const T& record) {
    JsonValue::Object members;
    T::VisitMembers(record, [&](const char* name, const auto& member) { members.emplace_back(name, ToJson(member)); });
    if constexpr (KeepsUnknown<T>) {
        // Unknown members go last, wherever they stood in the text that was read.
        members.insert(members.end(), record.unknownMembers.begin(), record.unknownMembers.end());
    }
    return members;
}

template <class List>
void ReadList(const JsonValue& json, List& list) {
    const JsonValue::Array& items = json.AsArray();
    // A vector takes the length of the text, while a std::array can't and must match it exactly.
    // Elements that were already there are read over, not made anew, so records among them keep
    // values the text lacks.
    if constexpr (requires { list.resize(0); }) list.resize(items.size());
    if (items.size() != list.size()) {
        throw JsonError("expected " + std::to_string(list.size()) + " values, found " + std::to_string(items.size()));
    }
    for (size_t i = 0; i < items.size(); ++i) {
        try {
            // std::vector<bool> gives out proxies in place of its elements, and these can't bind
            // to the reference that ReadJson takes.
            if constexpr (std::is_same_v<List, std::vector<bool>>) {
                list[i] = items[i].AsBool();
            } else {
                ReadJson(items[i], list[i]);
            }
        } catch (JsonError& error) {
            throw error.Inside("[" + std::to_string(i) + "]");
        }
    }
}

template <class Map>
void ReadMap(const JsonValue& json, Map& map) {
    map.clear();
    for (const auto& [key, value] : json.AsObject()) {
        try {
            if constexpr (std::is_integral_v<typename Map::key_type>) {
                // JSON keys are always texts, so the key "12" is parsed once more to get the
                // number 12. A key that is no whole number fails with the key as its path.
                ReadJson(value, map[JsonValue::Parse(key).AsInteger<typename Map::key_type>()]);
            } else {
                ReadJson(value, map[key]);
            }
        } catch (JsonError& error) {
            throw error.Inside(key);
        }
    }
}

template <class T>
struct Element {
    using Type = typename T::value_type;
};
// A shared_ptr has no value_type, unlike an optional.
template <class T>
struct Element<std::shared_ptr<T>> {
    using Type = T;
};

} // namespace json

// The order of the branches matters. JsonValue and Custom types come before the test for null
// because they deal with null themselves; for the rest null means T{}, so a number becomes 0 and
// not the record's own default. bool comes before the integers because it counts as one of them.
template <class T>
void ReadJson(const JsonValue& json, T& value) {
    if constexpr (std::is_same_v<T, JsonValue>) {
        value = json;
    } else if constexpr (json::Custom<T>) {
        value.ReadFromJson(json);
    } else if (json.IsNull()) {
        value = T{};
    } else if constexpr (std::is_same_v<T, bool>) {
        value = json.AsBool();
    } else if constexpr (std::is_enum_v<T>) {
        if (json.IsText()) {
            const std::optional<T> named = EnumFromName<T>(json.AsText());
            if (!named) throw JsonError("\"" + json.AsText() + "\" is none of the names that fit here");
            value = *named;
        } else {
            // Checks only that the number fits the underlying type, not that the enumeration has a
            // value for it.
            value = static_cast<T>(json.AsInteger<std::underlying_type_t<T>>());
        }
    } else if constexpr (std::is_integral_v<T>) {
        value = json.AsInteger<T>();
    } else if constexpr (std::is_floating_point_v<T>) {
        value = static_cast<T>(json.AsNumber());
    } else if constexpr (std::is_same_v<T, DateTime>) {
        const std::optional<DateTime> date = ParseDate(json.AsText());
        if (!date) throw JsonError("expected a date");
        value = *date;
    } else if constexpr (std::is_same_v<T, std::string>) {
        value = json.AsText();
    } else if constexpr (json::isHolder<T>) {
        // The content is read completely first, so an error leaves the holder as it was. A
        // shared_ptr gets a new object, and others who share the old one don't see the change.
        auto content = FromJson<typename json::Element<T>::Type>(json);
        if constexpr (requires { value.emplace(std::move(content)); }) {
            value.emplace(std::move(content));
        } else {
            value = std::make_shared<typename T::element_type>(std::move(content));
        }
    } else if constexpr (json::isMap<T>) {
        json::ReadMap(json, value);
    } else if constexpr (HasMembers<T>) {
        json::ReadRecord(json, value);
    } else {
        json::ReadList(json, value);
    }
}

template <class T>
JsonValue ToJson(const T& value) {
    if constexpr (std::is_same_v<T, JsonValue>) {
        return value;
    } else if constexpr (json::Custom<T>) {
        return value.WriteJson();
    } else if constexpr (std::is_enum_v<T>) {
        return static_cast<int64_t>(value);
    } else if constexpr (std::is_arithmetic_v<T> || std::is_same_v<T, std::string>) {
        return JsonValue(value);
    } else if constexpr (std::is_same_v<T, DateTime>) {
        return ToText(value, R"(yyyy-MM-dd\THH:mm:ss.fff\Z)");
    } else if constexpr (json::isHolder<T>) {
        return value ? ToJson(*value) : JsonValue();
    } else if constexpr (json::isMap<T>) {
        JsonValue::Object members;
        // ToText turns whole-number keys into the digits that ReadMap parses again.
        for (const auto& [key, member] : value) members.emplace_back(ToText(key), ToJson(member));
        return members;
    } else if constexpr (HasMembers<T>) {
        return json::WriteRecord(value);
    } else {
        JsonValue::Array items;
        // Iterating may yield a proxy, as with std::vector<bool>; the cast makes ToJson choose its
        // branch by the real element type.
        for (const auto& item : value) items.push_back(ToJson(static_cast<const typename T::value_type&>(item)));
        return items;
    }
}

} // namespace torvane
