/*
 * Follows the writer through its pause, its typing, a second text that takes over, a skip and an
 * empty text.
 */
#include "engine/ui/InterfaceFixture.h"
#include "engine/ui/Label.h"
#include "ui/common/TextWriter.h"

namespace torvane {
namespace {

TEST_F(InterfaceFixture, AWriterTypesOneTextUntilItIsSkipped) {
    Show("<Label name='First'/><Label name='Second'/>");
    auto& writer = System<TextWriter>();
    auto& first = The<Label>("First");
    auto& second = The<Label>("Second");
    writer.WriteText(first, std::string(100, 'x'), 0.5, first);
    world.AdvanceFor(0.4);
    EXPECT_EQ(first.visibleCharacters, 0);
    world.AdvanceFor(1.1);
    // After 1.5 s in all, less the pause of 0.5 s, one second of typing gives about 50 letters;
    // the margin allows for rounding in each frame.
    EXPECT_NEAR(first.visibleCharacters, 50, 15);
    // No skip before this: WriteText itself must complete the first text.
    writer.WriteText(second, std::string(100, 'y'), 0, second);
    EXPECT_EQ(first.visibleCharacters, -1) << "all of it";
    world.AdvanceFor(0.2);
    EXPECT_TRUE(writer.isWriting());
    writer.SkipWriting();
    EXPECT_EQ(second.visibleCharacters, -1);
    EXPECT_FALSE(writer.isWriting());
    // The first step reaches at least 1, which is past a length of 0, so the writing ends right
    // after the pause.
    writer.WriteText(second, "", 0.1, second);
    world.AdvanceFor(0.2);
    EXPECT_FALSE(writer.isWriting());
}

} // namespace
} // namespace torvane
