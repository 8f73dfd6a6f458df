#pragma once
#include "engine/base/Color.h"

#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace torvane {

enum class TextAlign { Left, Center, Right };

// A stretch of text that looks alike.
struct TextRun {
    // In RichText::text.
    size_t begin = 0;
    size_t end = 0;
    std::optional<Color> color;
    // Of the label's size.
    float scale = 1;
    // The width of every letter in ems; 0 for the letters' own.
    float monospace = 0;
    bool isStruck = false;
    bool isBold = false;
    std::optional<TextAlign> align;
    // The name of a picture that stands here; the text has one character for it.
    std::string sprite;
};

// Text with its mark-up taken out:
//     <sprite name="CASH"> <sprite name=CASH color=#fff> <sprite=1> <color=#5eb661>…</color> <color=red> <size=70%>
//     <size=50> <size=0.6em> <mspace=0.45em> <s> <b> <align=center>     and <lt> for the character <
// What opens ends with its closing tag or with the text. A closing tag that nothing opened is left out; what is no tag
// at all stays as it stands.
class RichText {
public:
    // Sizes in units count against the label's size. Parsing again allocates nothing for a text of the same kind.
    void Parse(std::string_view source, float labelSize);
    // Takes the text as it stands, as names that players chose need it.
    void TakePlain(std::string_view source);

    std::string text;
    std::vector<TextRun> runs;

private:
    class Parser;
    struct OpenTag {
        std::string_view name;
        TextRun before;
    };
    std::vector<OpenTag> m_open;
};

} // namespace torvane
