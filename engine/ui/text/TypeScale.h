#pragma once
#include "engine/scene/System.h"
#include "engine/ui/text/TextLayout.h"

#include <map>

namespace torvane {

// The kinds of text in the theme: font, size and spacing of titles, headings, numbers and so on.
class TypeScale {
public:
    TypeScale();
    // Throws a LayoutError when there is none of that name.
    const TextStyle& Get(std::string_view kind) const;

private:
    std::map<std::string, TextStyle, std::less<>> m_kinds;
};

} // namespace torvane
