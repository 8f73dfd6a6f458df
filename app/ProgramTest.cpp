/*
 * Starts the built program as a process of its own, through a shell, and judges it by its exit
 * status, its log and the pictures it leaves. The fixture gives a test a folder, Run enters it
 * before the program starts, and the checks then read files from there. Relative paths of the
 * program therefore end in that folder, which goes with the fixture.
 */
#include "engine/platform/ContentFiles.h"
#include "engine/platform/FolderLock.h"
#include "engine/scene/Picture.h"

#include <cstdlib>
#include <cstring>
#include <gmock/gmock.h>
#include <set>
#include <unistd.h>

namespace torvane {
namespace {

// Counts distinct four-byte pixels. A picture of a single colour gives 1, so a high count tells a
// drawn scene from an empty one. The number of bytes has to be a multiple of four.
size_t CountColors(const Picture& picture) {
    const std::vector<uint8_t> pixels = picture.Pixels();
    std::set<uint32_t> colors;
    for (size_t i = 0; i < pixels.size(); i += sizeof(uint32_t)) {
        uint32_t color;
        // Copied, since reading the bytes through a uint32_t pointer would be undefined.
        std::memcpy(&color, &pixels[i], sizeof(color));
        colors.insert(color);
    }
    return colors.size();
}

// The program as it starts where there is no display, in a folder of its own.
class ProgramRun : public testing::Test {
protected:
    ProgramRun() { std::filesystem::create_directories(folder); }
    ~ProgramRun() override { std::filesystem::remove_all(folder); }

    // True only when the shell reports status 0, so a failed cd counts as a failure too. The log
    // is opened after the cd and so lands where Log() reads it.
    bool Run(const std::string& options) const {
        // Looks beside the test's own binary: a test at /build/tests gives /build/torvane.
        const std::filesystem::path program = std::filesystem::canonical("/proc/self/exe").replace_filename("torvane");
        // Drivers that draw leave memory of their own behind, of which sanitizers would tell.
        const std::string command = "cd '" + folder.string() + "' && env -u DISPLAY ASAN_OPTIONS=detect_leaks=0 '" +
                                    program.string() + "' " + options + " >log 2>&1";
        return std::system(command.c_str()) == 0;
    }
    std::string Log() const { return ReadFile(folder / "log").value_or(""); }

    // The process id keeps test processes that run at once apart; tests within one process reuse
    // the name one after another.
    std::filesystem::path folder = std::filesystem::temp_directory_path() / ("torvane-" + std::to_string(getpid()));
};

// The boot screen, then a race.
TEST_F(ProgramRun, DrawsWhatHappens) {
    ASSERT_TRUE(Run("--seconds 6 --size 180x390")) << Log();
    // Holds whole pixel buffers, so equal pictures count once, and six entries prove that no two
    // seconds look the same.
    std::set<std::vector<uint8_t>> different;
    for (int second = 1; second <= 6; ++second) {
        const std::filesystem::path file = folder / "pictures" / ("00" + std::to_string(second) + ".png");
        const auto bytes = ReadFile(file);
        ASSERT_TRUE(bytes) << file;
        const auto picture = Picture::Read(file, *bytes);
        EXPECT_EQ(picture->Size(), (Vector2{180, 390}));
        EXPECT_GT(CountColors(*picture), 100) << file;
        different.insert(picture->Pixels());
    }
    EXPECT_EQ(different.size(), 6) << "nothing moves";
}

// For one who has no display and just wants to see what it is.
TEST_F(ProgramRun, PlaysTheFirstHourByItself) {
    ASSERT_TRUE(Run("--size 180x390 --language en")) << Log();
    // The sheet has to be named right after the twelfth picture, with nothing printed between
    // them.
    EXPECT_THAT(Log(), testing::HasSubstr("pictures/12 Side by side.png\npictures/First hour.png\n"));
    const std::filesystem::path sheet = folder / "pictures/First hour.png";
    EXPECT_GT(CountColors(*Picture::Read(sheet, ReadFile(sheet).value())), 10000) << "it shows all";
}

TEST_F(ProgramRun, EndsWhenThereIsNoSuchScene) {
    EXPECT_FALSE(Run("--seconds 1 --size 180x390 --scene Galery"));
    EXPECT_THAT(Log(), testing::HasSubstr("There is no scene Galery"));
}

TEST_F(ProgramRun, LeavesTheFolderToTheOneThatRuns) {
    // This process holds the lock while Run waits for the other one. After the cd, "--data ."
    // names the same folder.
    const FolderLock other(folder);
    EXPECT_FALSE(Run("--seconds 1 --size 180x390 --data ."));
    EXPECT_THAT(Log(), testing::HasSubstr("running already"));
    // KeepIn throws before it provides the Settings of this folder, and a constructor that throws
    // leaves ~Program with its Save unrun.
    EXPECT_FALSE(std::filesystem::exists(folder / "settings"));
}

} // namespace
} // namespace torvane
