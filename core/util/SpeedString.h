#pragma once
#include "engine/ui/Label.h"

#include <cstdint>

namespace torvane {

// A text that changes every frame and allocates nothing while it does: its room is made once. What doesn't fit throws.
class SpeedString {
public:
    // In characters.
    explicit SpeedString(int capacity);

    void Clear();
    void Append(std::string_view value);
    void Append(int32_t value);
    void Draw(Label& text) const;
    const std::string& Text() const { return m_text; }

private:
    std::string m_text;
    int m_capacity;
    int m_length = 0;
};

} // namespace torvane
