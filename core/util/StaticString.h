#pragma once
#include <algorithm>
#include <charconv>
#include <string>

namespace torvane {

// A number in a field of fixed width that is rewritten in place. One that is too wide loses its last digits.
class StaticString {
public:
    enum class CharAlignment { Left = 0, Right = 1 };

    explicit StaticString(size_t size) : _sb(size, ' ') {}

    void Set(int32_t value) {
        char digits[11];
        const auto written = static_cast<size_t>(std::to_chars(digits, std::end(digits), value).ptr - digits);
        const size_t length = std::min(written, _sb.size());
        std::ranges::fill(_sb, ' ');
        _sb.replace(Alignment == CharAlignment::Left ? 0 : _sb.size() - length, length, digits, length);
    }
    const std::string& Value() const { return _sb; }

    CharAlignment Alignment = CharAlignment::Left;

private:
    std::string _sb;
};

} // namespace torvane
