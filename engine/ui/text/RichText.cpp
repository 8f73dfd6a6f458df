/*
 * Turns marked-up text into plain text and a list of runs that say how each stretch looks. The
 * parser copies text up to the next tag and keeps the current look in m_style; a tag that changes
 * the look first ends the run so far, then puts the old look on m_open, from where the closing tag
 * fetches it. Pictures become one placeholder character with a run of its own. Runs follow each
 * other in order, and empty ones are left out.
 */
#include "engine/ui/text/RichText.h"

#include "engine/base/Contains.h"

#include <array>
#include <charconv>

namespace torvane {
namespace {

// Stands in the text for a picture.
constexpr std::string_view kSprite = "\uFFFC";

// Both ends are trimmed independently, so a quote at just one end does no harm.
std::string_view WithoutQuotes(std::string_view value) {
    while (!value.empty() && (value.front() == '"' || value.front() == ' ')) value.remove_prefix(1);
    while (!value.empty() && (value.back() == '"' || value.back() == ' ')) value.remove_suffix(1);
    return value;
}

// Names must match exactly, in lower case. None for whatever is neither a name nor begins with
// '#'; TakeTag then leaves the tag in the text.
std::optional<Color> ParseColor(std::string_view value) {
    constexpr std::array<std::pair<std::string_view, Color>, 10> kNames{{{"black", {0, 0, 0}},
                                                                         {"blue", {0, 0, 1}},
                                                                         {"green", {0, 0.5f, 0}},
                                                                         {"orange", {1, 0.5f, 0}},
                                                                         {"purple", {0.6f, 0.1f, 0.9f}},
                                                                         {"red", {1, 0, 0}},
                                                                         {"white", {1, 1, 1}},
                                                                         {"yellow", {1, 0.92f, 0.02f}},
                                                                         {"grey", {0.5f, 0.5f, 0.5f}},
                                                                         {"lightblue", {0.68f, 0.85f, 0.9f}}}};
    value = WithoutQuotes(value);
    for (const auto& [name, color] : kNames) {
        if (name == value) return color;
    }
    return value.starts_with('#') ? Color::FromHex(value) : std::nullopt;
}

// Stops at the first character that isn't part of the number, so "70%" gives 70 and the caller
// looks at the unit. On failure from_chars leaves the fallback untouched.
float ParseNumber(std::string_view value, float fallback) {
    float number = fallback;
    std::from_chars(value.data(), value.data() + value.size(), number);
    return number;
}

// "name" and "color" of <sprite name="X" color=#fff>, in any order; quotes may be missing, at one end too.
std::string_view Attribute(std::string_view tag, std::string_view name) {
    const std::string start = std::string(name) + "=";
    const size_t found = tag.find(start);
    if (found == std::string_view::npos) return {};
    std::string_view value = tag.substr(found + start.size());
    while (value.starts_with('=')) value.remove_prefix(1);
    const bool isQuoted = value.starts_with('"');
    // Without a second quote, or without a blank, the value reaches to the end of the tag.
    const size_t end = isQuoted ? value.find('"', 1) : value.find(' ');
    return WithoutQuotes(value.substr(0, end));
}

} // namespace

class RichText::Parser {
public:
    // m_open belongs to the result, so its memory serves the next parse too.
    Parser(std::string_view source, float labelSize, RichText& result)
        : m_source(source), m_labelSize(labelSize), m_result(result), m_open(result.m_open) {}

    // In "a < b <b>c" the first '<' finds the '>' of <b>, and " b <b" is no tag. Only the '<' is
    // then taken as text and the search goes on right behind it, so that <b> is still found.
    void Run() {
        size_t at = 0;
        while (at < m_source.size()) {
            const size_t open = std::min(m_source.find('<', at), m_source.size());
            m_result.text += m_source.substr(at, open - at);
            const size_t close = m_source.find('>', open);
            if (open == m_source.size()) break;
            if (close == std::string_view::npos || !TakeTag(m_source.substr(open + 1, close - open - 1))) {
                m_result.text += '<';
                at = open + 1;
            } else {
                at = close + 1;
            }
        }
        EndRun();
    }

private:
    // Must come before m_style changes or a picture is added, since the run takes the look that
    // m_style has now.
    void EndRun() {
        if (m_result.text.size() > m_style.begin) {
            m_style.end = m_result.text.size();
            m_result.runs.push_back(m_style);
        }
        m_style.begin = m_result.text.size();
    }

    // False means that this is no tag, and Run keeps it as text. Nothing has been changed by then:
    // the new look is built in a copy, and the run ends only once the tag is accepted.
    bool TakeTag(std::string_view tag) {
        const std::string_view name = tag.substr(0, tag.find_first_of("= "));
        if (name.starts_with('/')) return Close(name.substr(1));
        const size_t equals = tag.find('=');
        const std::string_view value = equals == std::string_view::npos ? std::string_view() : tag.substr(equals + 1);
        if (name == "sprite") {
            PlaceSprite(tag, value);
            return true;
        }
        if (tag == "lt") {
            m_result.text += '<';
            return true;
        }
        TextRun style = m_style;
        if (name == "color") {
            style.color = ParseColor(value);
            if (!style.color) return false;
        } else if (name == "size") {
            const float number = ParseNumber(value, 0);
            if (number <= 0) return false;
            // Sizes don't multiply when nested. For a label of 40, "70%" gives 0.7, "0.6em" gives
            // 0.6 and "50" gives 1.25.
            style.scale = value.ends_with('%') ? number / 100 : value.ends_with("em") ? number : number / m_labelSize;
        } else if (name == "mspace") {
            style.monospace = ParseNumber(value, 0);
            if (!value.ends_with("em")) style.monospace /= m_labelSize;
        } else if (name == "s") {
            style.isStruck = true;
        } else if (name == "b") {
            style.isBold = true;
        } else if (name == "align") {
            const std::string_view side = WithoutQuotes(value);
            style.align = side == "center" ? TextAlign::Center : side == "right" ? TextAlign::Right : TextAlign::Left;
        } else {
            return false;
        }
        EndRun();
        m_open.push_back({name, m_style});
        // EndRun has moved the beginning on, and the copy still has the old one.
        style.begin = m_style.begin;
        m_style = style;
        return true;
    }

    bool Close(std::string_view name) {
        constexpr std::array<std::string_view, 6> kKnown{"color", "size", "mspace", "s", "b", "align"};
        if (!Contains(kKnown, name)) return false;
        // Searched from the back, so the innermost tag of that name is closed.
        const auto open =
            std::find_if(m_open.rbegin(), m_open.rend(), [&](const OpenTag& tag) { return tag.name == name; });
        // Known but never opened: true makes it vanish from the text.
        if (open == m_open.rend()) return true;
        EndRun();
        // Tags may cross each other, so only what this one set goes back.
        const TextRun& before = open->before;
        // In "<b><color=red>x</b>y</color>", </b> takes back only the bold, so y stays red.
        if (name == "color") m_style.color = before.color;
        if (name == "size") m_style.scale = before.scale;
        if (name == "mspace") m_style.monospace = before.monospace;
        if (name == "s") m_style.isStruck = before.isStruck;
        if (name == "b") m_style.isBold = before.isBold;
        if (name == "align") m_style.align = before.align;
        // base() points one behind the element that the reverse iterator means. `before` refers
        // into that element, so it is erased last.
        m_open.erase(open.base() - 1);
        return true;
    }

    void PlaceSprite(std::string_view tag, std::string_view value) {
        std::string_view name = Attribute(tag, "name");
        // The short form: <sprite=1> has no "name" and gives "1".
        if (name.empty()) name = WithoutQuotes(value.substr(0, value.find(' ')));
        EndRun();
        m_result.text += kSprite;
        // EndRun has set the beginning to just before the placeholder, so this run covers that one
        // character. It takes scale and colour from the text around it unless the tag has a colour
        // of its own.
        TextRun sprite = m_style;
        sprite.end = m_result.text.size();
        sprite.sprite = name;
        if (const auto color = ParseColor(Attribute(tag, "color"))) sprite.color = color;
        m_result.runs.push_back(sprite);
        m_style.begin = m_result.text.size();
    }

    std::string_view m_source;
    float m_labelSize;
    RichText& m_result;
    TextRun m_style;
    std::vector<OpenTag>& m_open;
};

void RichText::Parse(std::string_view source, float labelSize) {
    // Without a '<' there can be no tag, which spares most labels the parser.
    if (source.find('<') == std::string_view::npos) {
        TakePlain(source);
        return;
    }
    text.clear();
    runs.clear();
    m_open.clear();
    Parser(source, labelSize, *this).Run();
}

void RichText::TakePlain(std::string_view source) {
    text = source;
    runs.clear();
    // An empty text has no runs at all, just as after parsing.
    if (!source.empty()) runs.push_back({.end = source.size()});
}

} // namespace torvane
