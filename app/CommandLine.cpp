/*
 * Reads the words as pairs of an option's name and its value, finds each name in one table and
 * lets that entry's function store the value. Help is written from the same table, so an entry
 * added there is both understood and explained. Mistakes leave the constructor as
 * std::invalid_argument with a sentence for the player.
 */
#include "app/CommandLine.h"

#include "engine/base/FindIn.h"
#include "engine/base/Format.h"
#include "engine/base/ParseNumber.h"
#include "engine/platform/Desktop.h"
#include "engine/ui/ScreenSizes.h"

#include <iterator>
#include <sstream>

namespace torvane {
namespace {

int ToNumber(const std::string& text) {
    const auto number = ParseNumber<int>(text);
    if (!number) throw std::invalid_argument(Format("\"{0}\" is no number.", text));
    return *number;
}

// The option takes a single word, so all the bench's words come in one quoted value and are split
// at white space here: "a b" becomes two words.
BenchChoice ToBench(const std::string& text) {
    std::istringstream words(text);
    return BenchChoice({std::istream_iterator<std::string>(words), {}});
}

} // namespace

// Nested in the class so that the table's functions can reach the private SetSize. They are plain
// function pointers and get the line to change as an argument.
struct CommandLine::Option {
    std::string_view name;
    std::string_view value;
    std::string_view use;
    void (*set)(CommandLine& line, const std::string& value);
    // The game stays what it is.
    bool isOutward = false;
};

// Only the entries that end in true are outward. Each other one settles something about the run
// and so clears isOpen.
const CommandLine::Option CommandLine::kOptions[] = {
    {"--size", "SIZE", "the screen: phone, tall, tablet, or its pixels as in 540x1170",
     [](CommandLine& line, const std::string& value) { line.SetSize(value); }, true},
    {"--language", "CODE", "what a new team reads: en, de, ja, pt-BR and others",
     [](CommandLine& line, const std::string& value) { line.options.language = value; }, true},
    {"--data", "FOLDER", "where the team is kept; another folder is another team",
     [](CommandLine& line, const std::string& value) { line.options.data = value; }},
    {"--circuit", "NUMBER", "where the first race takes place",
     [](CommandLine& line, const std::string& value) { line.options.circuit = ToNumber(value); }},
    {"--pictures", "FOLDER", "opens no window, and writes a picture of each second there",
     [](CommandLine& line, const std::string& value) { line.pictures = value; }},
    {"--seconds", "NUMBER", "how many of these pictures, if not 12",
     [](CommandLine& line, const std::string& value) { line.seconds = ToNumber(value); }},
    {"--open", "ADDRESS", "the address that has opened the game",
     [](CommandLine& line, const std::string& value) { line.options.launchAddress = value; }},
    {"--staff", "PLAYER", "who sees the tools of the game's makers",
     [](CommandLine& line, const std::string& value) { line.options.staff = value; }},
    {"--scene", "NAME", "the scene to begin with, such as Gallery",
     [](CommandLine& line, const std::string& value) { line.options.firstScene = value; }},
    {"--bench", "WORDS", "one of the makers' benches: see ./torvane bench --show",
     [](CommandLine& line, const std::string& value) { line.options.bench = ToBench(value); }},
};

CommandLine::CommandLine(std::span<char* const> words) {
    // Set before the words are read, so that --language can replace it.
    options.language = DesktopLanguage();
    // Names stand at even places and values at odd ones. In "--language de --size" the last name
    // is at place 2 of 3 words, so there is no place 3 and the reader is told that --size needs a
    // SIZE.
    for (size_t i = 0; i < words.size(); i += 2) {
        const auto option = std::ranges::find(kOptions, std::string_view(words[i]), &Option::name);
        // Checked before the missing value, so a mistyped option at the end is reported as
        // unknown.
        if (option == std::end(kOptions)) throw std::invalid_argument(Format("There is no option {0}.", words[i]));
        if (i + 1 == words.size()) throw std::invalid_argument(Format("{0} needs a {1}.", option->name, option->value));
        option->set(*this, words[i + 1]);
        // Once false it stays false, whatever outward options follow.
        isOpen = isOpen && option->isOutward;
    }
}

std::string CommandLine::Help() {
    constexpr size_t kColumn = 22;
    std::string help =
        "./torvane play opens the game in a window. Where there is no display, it plays a new team's "
        "first hour by itself\nand takes pictures of it.\n\n";
    for (const Option& option : kOptions) {
        std::string words = Format("  {0} {1}", option.name, option.value);
        // Pads the name and value so that the explanations line up, but would also cut a longer
        // text. The longest now, "  --pictures FOLDER", has 19 characters; raise kColumn for
        // anything that doesn't fit in 22.
        words.resize(kColumn, ' ');
        help += words + std::string(option.use) + '\n';
    }
    return help;
}

void CommandLine::SetSize(const std::string& text) {
    // A named device brings its safe margins along; a size in pixels leaves the margins untouched.
    if (const auto* device = FindIn(kScreenSizes, text, &ScreenSize::name)) {
        options.size = device->pixels;
        options.safeMargins = device->margins;
        return;
    }
    // Without an x the cross lies at the end of the text: "540" gives the width 540 and an empty
    // height, which is refused below. The two calls of min keep substr from starting past the end,
    // where it would throw a different exception.
    const size_t cross = std::min(text.find('x'), text.size());
    const auto width = ParseNumber<int>(text.substr(0, cross));
    const auto height = ParseNumber<int>(text.substr(std::min(cross + 1, text.size())));
    // A part that is no number counts as 0 here, so one test refuses it together with zero and
    // negative sizes. Past this point both values exist.
    if (width.value_or(0) <= 0 || height.value_or(0) <= 0)
        throw std::invalid_argument(Format("\"{0}\" is no size.", text));
    options.size = {static_cast<float>(*width), static_cast<float>(*height)};
}

} // namespace torvane
