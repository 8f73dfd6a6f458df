/*
 * Parses JSON text into a tree of JsonValue, writes such a tree as text and gives typed access to
 * its nodes. For parsing, nlohmann's SAX parser calls Builder once for each token, and Builder
 * assembles the tree on a stack of open arrays and objects. Writing walks the tree recursively.
 * The As functions throw a JsonError when the kind doesn't fit, and callers add the path with
 * Inside.
 */
#include "engine/base/JsonValue.h"

#include "engine/base/Utf8.h"

#include <charconv>
#include <cmath>
#include <nlohmann/json.hpp>

namespace torvane {
namespace {

// Builds the value while the text is read; `m_open` holds the arrays and objects around the current place.
class Builder {
public:
    // Moves the tree out, so it gives the result only once, after parsing has ended.
    JsonValue Take() { return std::move(m_root); }

    bool null() { return Add({}); }
    bool boolean(bool value) { return Add(value); }
    bool number_integer(int64_t value) { return Add(value); }
    // The parser reports whole numbers without a minus sign here. Those that fit become int64_t,
    // so that 5 and -5 are of the same kind; larger ones, from 2^63, become double and may lose
    // their last digits.
    bool number_unsigned(uint64_t value) {
        if (std::in_range<int64_t>(value)) return Add(static_cast<int64_t>(value));
        return Add(static_cast<double>(value));
    }
    bool number_float(double value, const std::string&) { return Add(value); }
    bool string(std::string& value) { return Add(std::move(value)); }
    // JSON text has no binary values; the parser calls this only for binary formats.
    bool binary(nlohmann::json::binary_t&) { return false; }
    bool start_object(size_t) { return Open(JsonValue::Object()); }
    bool start_array(size_t) { return Open(JsonValue::Array()); }
    bool end_object() { return Close(); }
    bool end_array() { return Close(); }
    // The name waits in its level until the value is complete. That may take a whole nested
    // object, whose own names wait in levels further up the stack.
    bool key(std::string& name) {
        m_open.back().name = std::move(name);
        return true;
    }
    // Throws instead of returning false, which is why Parse needn't look at the result of
    // sax_parse.
    template <class Exception>
    bool parse_error(size_t position, const std::string&, const Exception&) {
        throw JsonError("not JSON at character " + std::to_string(position));
    }

private:
    struct Level {
        std::variant<JsonValue::Array, JsonValue::Object> content;
        std::string name;
    };
    // Write calls itself for every level of nesting, so the limit on depth also bounds its use of
    // the stack for parsed values. The 201st array or object open at once is refused.
    static constexpr size_t kDeepest = 200;

    // Puts a finished value where it belongs: at the root if nothing is open, otherwise into the
    // innermost array or object, there under the name that key() left.
    bool Add(JsonValue value) {
        if (m_open.empty()) {
            m_root = std::move(value);
            return true;
        }
        Level& level = m_open.back();
        if (auto* object = std::get_if<JsonValue::Object>(&level.content)) {
            object->emplace_back(std::move(level.name), std::move(value));
        } else {
            std::get<JsonValue::Array>(level.content).push_back(std::move(value));
        }
        return true;
    }
    bool Open(std::variant<JsonValue::Array, JsonValue::Object> content) {
        if (m_open.size() == kDeepest) throw JsonError("nested too deeply");
        m_open.push_back({std::move(content), {}});
        return true;
    }
    bool Close() {
        // The content has to leave the stack before Add runs, because Add writes into the last
        // level, which must by then be the parent. When the outermost level closes, the stack is
        // empty and the content becomes the root.
        auto content = std::move(m_open.back().content);
        m_open.pop_back();
        return std::visit([this](auto& value) { return Add(std::move(value)); }, content);
    }

    JsonValue m_root;
    std::vector<Level> m_open;
};

// Being a template, it writes a float with the digits a float needs: 0.1f gives 0.1, where the
// same value as a double would give 0.10000000149011612.
template <class T>
void WriteNumber(std::string& out, T value) {
    if (!std::isfinite(value)) {
        // JSON has no such number, and what hangs on the rest can't wait for it.
        out += "null";
        return;
    }
    // to_chars writes the shortest digits that read back as the same value, whatever the locale. A
    // double takes at most 24 characters, so 32 are enough.
    char digits[32];
    out.append(digits, std::to_chars(digits, std::end(digits), value).ptr);
}

void WriteText(std::string& out, const std::string& text) {
    out += '"';
    for (size_t at = 0; at < text.size(); ++at) {
        const char c = text[at];
        if (static_cast<unsigned char>(c) >= 0x80) {
            const size_t length = ValidUtf8Length(text, at);
            if (length == 0) {
                AppendUtf8(out, kReplacement);
            } else {
                out.append(text, at, length);
            }
            // The loop itself adds 1. A valid sequence of 3 bytes moves on by 2 here; a broken one
            // has length 0 and moves on by 0, so only a single byte is replaced and the next is
            // tried afresh.
            at += std::max<size_t>(1, length) - 1;
            continue;
        }
        switch (c) {
            case '"': out += "\\\""; break;
            case '\\': out += "\\\\"; break;
            case '\n': out += "\\n"; break;
            case '\r': out += "\\r"; break;
            case '\t': out += "\\t"; break;
            default:
                if (static_cast<unsigned char>(c) < 0x20) {
                    constexpr char kHex[] = "0123456789abcdef";
                    out += "\\u00";
                    out += kHex[c >> 4];
                    out += kHex[c & 15];
                } else {
                    out += c;
                }
        }
    }
    out += '"';
}

void NewLine(std::string& out, int indent, int depth) {
    // An indent of 0 means everything on one line.
    if (indent == 0) return;
    out += '\n';
    out.append(static_cast<size_t>(indent * depth), ' ');
}

} // namespace

// The problem and the path are also kept apart, because Inside has to build the message anew with
// a longer path.
JsonError::JsonError(const std::string& problem, const std::string& path)
    : std::runtime_error(path.empty() ? problem : path + ": " + problem), m_problem(problem), m_path(path) {}

JsonError JsonError::Inside(const std::string& step) const {
    // Steps are added from the inside out. "[1]" inside "levels" gives "levels[1]" without a dot;
    // inside "tyre" that becomes "tyre.levels[1]" with one.
    const bool direct = m_path.empty() || m_path.starts_with('[');
    return JsonError(m_problem, step + (direct ? "" : ".") + m_path);
}

JsonValue JsonValue::Parse(std::string_view text) {
    Builder builder;
    nlohmann::json::sax_parse(text, &builder);
    return builder.Take();
}

std::string JsonValue::Write(int indent) const {
    std::string out;
    Write(out, indent, 0);
    return out;
}

void JsonValue::Write(std::string& out, int indent, int depth) const {
    const auto writeAll = [&](const auto& items, char open, char close, auto&& writeOne) {
        out += open;
        bool first = true;
        for (const auto& item : items) {
            if (!first) out += ',';
            first = false;
            NewLine(out, indent, depth + 1);
            writeOne(item);
        }
        // An empty list or object stays "[]" or "{}" even with an indent. Otherwise the closing
        // bracket goes on its own line, one level further out than the items.
        if (!first) NewLine(out, indent, depth);
        out += close;
    };
    std::visit(
        [&]<class T>(const T& value) {
            if constexpr (std::is_same_v<T, std::monostate>) {
                out += "null";
            } else if constexpr (std::is_same_v<T, bool>) {
                out += value ? "true" : "false";
            } else if constexpr (std::is_same_v<T, int64_t>) {
                out += std::to_string(value);
            } else if constexpr (std::is_floating_point_v<T>) {
                WriteNumber(out, value);
            } else if constexpr (std::is_same_v<T, std::string>) {
                WriteText(out, value);
            } else if constexpr (std::is_same_v<T, Array>) {
                writeAll(value, '[', ']', [&](const JsonValue& item) { item.Write(out, indent, depth + 1); });
            } else {
                writeAll(value, '{', '}', [&](const auto& member) {
                    WriteText(out, member.first);
                    out += indent ? ": " : ":";
                    member.second.Write(out, indent, depth + 1);
                });
            }
        },
        m_value);
}

bool JsonValue::AsBool() const {
    if (const bool* value = std::get_if<bool>(&m_value)) return *value;
    throw JsonError("expected true or false");
}

double JsonValue::AsNumber() const {
    if (const int64_t* value = std::get_if<int64_t>(&m_value)) return static_cast<double>(*value);
    if (const double* value = std::get_if<double>(&m_value)) return *value;
    if (const float* value = std::get_if<float>(&m_value)) return *value;
    throw JsonError("expected a number");
}

int64_t JsonValue::AsWholeNumber() const {
    if (const int64_t* value = std::get_if<int64_t>(&m_value)) return *value;
    const double value = AsNumber();
    // 3.0 passes and 1.5 doesn't. The bound lies just below 2^53, up to which a double holds every
    // whole number, and keeps the cast below within range. Infinity fails the bound, and NaN fails
    // the first test, as it is unequal to itself.
    if (std::trunc(value) != value || std::abs(value) > 9e15) throw JsonError("expected a whole number");
    return static_cast<int64_t>(value);
}

// The reference points into this value and ends with it; the same goes for AsArray and AsObject.
const std::string& JsonValue::AsText() const& {
    if (const auto* value = std::get_if<std::string>(&m_value)) return *value;
    throw JsonError("expected a text");
}

const JsonValue::Array& JsonValue::AsArray() const& {
    if (const auto* value = std::get_if<Array>(&m_value)) return *value;
    throw JsonError("expected a list");
}

const JsonValue::Object& JsonValue::AsObject() const& {
    if (const auto* value = std::get_if<Object>(&m_value)) return *value;
    throw JsonError("expected an object");
}

// Gives nullptr both for a missing name and for a value that is no object. Of equal names the
// first one counts. The pointer goes into the member list, so adding a member with Set may leave
// it dangling.
const JsonValue* JsonValue::Find(std::string_view name) const {
    const auto* members = std::get_if<Object>(&m_value);
    if (!members) return nullptr;
    for (const auto& [key, value] : *members) {
        if (key == name) return &value;
    }
    return nullptr;
}

void JsonValue::Set(std::string_view name, JsonValue value) {
    if (IsNull()) m_value = Object();
    // Called only for its exception: a value that is neither null nor an object is refused with a
    // JsonError before anything changes.
    AsObject();
    auto& members = std::get<Object>(m_value);
    for (auto& [key, old] : members) {
        if (key != name) continue;
        // A replaced member keeps its place in the order, while a new one goes to the end.
        old = std::move(value);
        return;
    }
    members.emplace_back(std::string(name), std::move(value));
}

} // namespace torvane
