/*
 * Checks that options end up in the right fields and that each kind of mistake throws its exact
 * sentence, as the player reads it.
 */
#include "app/CommandLine.h"

#include <gmock/gmock.h>

namespace torvane {
namespace {

// Takes the words by value because the constructor wants pointers to writable characters. These
// pointers are good only until the return, by which time each value has been copied into a string.
CommandLine Read(std::vector<std::string> words) {
    std::vector<char*> arguments;
    for (std::string& word : words) arguments.push_back(word.data());
    return CommandLine(arguments);
}

TEST(CommandLineTest, ReadsWhatItsHelpSays) {
    const CommandLine line = Read({"--size", "540x1170", "--language", "de"});
    EXPECT_EQ(line.options.size, (Vector2{540, 1170}));
    EXPECT_EQ(line.options.language, "de");
    EXPECT_TRUE(line.isOpen) << "what is played is still the program's choice";
    // The number of pictures isn't an outward option, so giving it alone is enough to clear
    // isOpen.
    EXPECT_FALSE(Read({"--seconds", "3"}).isOpen);
    for (const auto& [words, complaint] : std::vector<std::pair<std::vector<std::string>, std::string>>{
             {{"--sizes", "tall"}, "There is no option --sizes."},
             {{"--language", "de", "--size"}, "--size needs a SIZE."},
             {{"--size", "540"}, "\"540\" is no size."},
             {{"--seconds", "six"}, "\"six\" is no number."},
         }) {
        EXPECT_THAT([&] { Read(words); }, testing::ThrowsMessage<std::invalid_argument>(complaint));
    }
}

} // namespace
} // namespace torvane
