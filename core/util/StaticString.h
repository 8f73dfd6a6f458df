#pragma once
#include <algorithm>
#include <charconv>
#include <string>

namespace torvane {

// A number in a field of fixed width that is rewritten in place. One that is too wide loses its last digits.
class StaticString {
public:
    enum class CharAlignment { Left = 0, Right = 1 };

    explicit StaticString(size_t size) : m_text(size, ' ') {}

    void Set(int32_t value) {
        char digits[11];
        const auto written = static_cast<size_t>(std::to_chars(digits, std::end(digits), value).ptr - digits);
        const size_t length = std::min(written, m_text.size());
        std::ranges::fill(m_text, ' ');
        m_text.replace(Alignment == CharAlignment::Left ? 0 : m_text.size() - length, length, digits, length);
    }
    const std::string& Value() const { return m_text; }

    CharAlignment Alignment = CharAlignment::Left;

private:
    std::string m_text;
};

} // namespace torvane
