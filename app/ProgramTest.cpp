#include "engine/platform/ContentFiles.h"
#include "engine/scene/Picture.h"

#include <cstdlib>
#include <cstring>
#include <gmock/gmock.h>
#include <set>
#include <unistd.h>

namespace torvane {
namespace {

size_t CountColors(const Picture& picture) {
    const std::vector<uint8_t> pixels = picture.Pixels();
    std::set<uint32_t> colors;
    for (size_t i = 0; i < pixels.size(); i += sizeof(uint32_t)) {
        uint32_t color;
        std::memcpy(&color, &pixels[i], sizeof(color));
        colors.insert(color);
    }
    return colors.size();
}

// The program as it starts where there is no display: the boot screen, then a race.
TEST(Program, DrawsWhatHappens) {
    const std::filesystem::path program = std::filesystem::canonical("/proc/self/exe").replace_filename("torvane");
    const std::filesystem::path folder = testing::TempDir() + "torvane-" + std::to_string(getpid());
    std::filesystem::create_directories(folder);
    const std::string command = "cd '" + folder.string() + "' && env -u DISPLAY timeout 120 '" + program.string() +
                                "' --seconds 6 --size 180x390 >log 2>&1";
    ASSERT_EQ(std::system(command.c_str()), 0) << ReadFile(folder / "log").value_or("");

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
    std::filesystem::remove_all(folder);
}

} // namespace
} // namespace torvane
