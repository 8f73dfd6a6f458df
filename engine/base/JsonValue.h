#pragma once
#include <cstdint>
#include <stdexcept>
#include <string>
#include <string_view>
#include <utility>
#include <variant>
#include <vector>

namespace torvane {

// Text that isn't JSON, or JSON that isn't what was asked for.
class JsonError : public std::runtime_error {
public:
    explicit JsonError(const std::string& problem, const std::string& path = "");

    // The same error, seen from the member or element around it.
    JsonError Inside(const std::string& step) const;

private:
    std::string m_problem;
    std::string m_path;
};

// Any JSON value. Objects keep the order of their members. The As... functions throw a JsonError for another kind.
class JsonValue {
public:
    using Array = std::vector<JsonValue>;
    using Object = std::vector<std::pair<std::string, JsonValue>>;

    JsonValue() = default;
    JsonValue(bool value) : m_value(value) {}
    template <class T>
        requires std::is_arithmetic_v<T>
    JsonValue(T value) {
        if constexpr (std::is_integral_v<T>) {
            m_value = static_cast<int64_t>(value);
        } else if constexpr (std::is_same_v<T, float>) {
            m_value = value;
        } else {
            m_value = static_cast<double>(value);
        }
    }
    JsonValue(std::string value) : m_value(std::move(value)) {}
    JsonValue(const char* value) : m_value(std::string(value)) {}
    JsonValue(Array value) : m_value(std::move(value)) {}
    JsonValue(Object value) : m_value(std::move(value)) {}

    static JsonValue Parse(std::string_view text);
    // Compact, or with one member a line when `indent` is above 0.
    std::string Write(int indent = 0) const;

    bool IsNull() const { return std::holds_alternative<std::monostate>(m_value); }
    bool IsText() const { return std::holds_alternative<std::string>(m_value); }
    bool IsObject() const { return std::holds_alternative<Object>(m_value); }

    bool AsBool() const;
    double AsNumber() const;
    const std::string& AsText() const&;
    const Array& AsArray() const&;
    const Object& AsObject() const&;
    // A value on its way out gives its content, not a reference into itself.
    std::string AsText() && { return std::as_const(*this).AsText(); }
    Array AsArray() && { return std::as_const(*this).AsArray(); }
    Object AsObject() && { return std::as_const(*this).AsObject(); }
    template <class T>
    T AsInteger() const {
        const int64_t value = AsWholeNumber();
        if (!std::in_range<T>(value)) throw JsonError(std::to_string(value) + " is out of range");
        return static_cast<T>(value);
    }

    // The member of that name; none when there is no such member or this is no object.
    const JsonValue* Find(std::string_view name) const;
    // Sets a member, replacing one of that name. A null becomes an object.
    void Set(std::string_view name, JsonValue value);

    bool operator==(const JsonValue&) const = default;

private:
    int64_t AsWholeNumber() const;
    void Write(std::string& out, int indent, int depth) const;

    // Floats are kept apart from doubles so that they are written with the digits that a float needs.
    std::variant<std::monostate, bool, int64_t, double, float, std::string, Array, Object> m_value;
};

} // namespace torvane
