/*
 * Tests the content files, the data folder, the settings and the folder lock against a real folder
 * on disk. The fixture gives each test an empty start and clears up after it. Objects are often
 * opened a second time on the same path, so that what is checked comes from the disk and not from
 * the memory of the first one.
 */
#include "engine/base/Log.h"
#include "engine/platform/ContentFiles.h"
#include "engine/platform/DataFolder.h"
#include "engine/platform/FolderLock.h"
#include "engine/platform/FullDisk.h"
#include "engine/platform/Settings.h"

#include <fstream>
#include <gmock/gmock.h>

namespace torvane {
namespace {

using namespace std::chrono_literals;
using testing::ElementsAre;

// The endings decide which of two files with the same name is read: UI/Panel is there both as a
// picture and as a layout.
constexpr const char* kPictures[] = {".png", ".jpg"};
constexpr const char* kLayouts[] = {".xml"};

class Files : public testing::Test {
protected:
    // Clears before the test as well, for a run that was killed may have left files under the same
    // process id.
    Files() { std::filesystem::remove_all(root); }
    ~Files() override { std::filesystem::remove_all(root); }

    // The process id keeps test programs that run at the same time apart. Nothing creates this
    // folder here, so tests that don't write through a DataFolder create it themselves.
    std::filesystem::path root = std::filesystem::temp_directory_path() / ("torvane-files-" + std::to_string(getpid()));
};

TEST_F(Files, ContentIsFoundByPathWithoutRegardToCase) {
    const DataFolder folder(root);
    folder.Write("content/UI/Panel.png", "picture");
    folder.Write("content/UI/Panel.xml", "layout");
    folder.Write("content/UI/Icons/Cash.jpg", "cash");
    // This file does exist, so the paths below would find it if they could lead out of the content
    // folder.
    folder.Write("secret.png", "outside");
    ContentFiles content(root / "content");
    EXPECT_EQ(content.Read("ui/PANEL", kPictures), "picture");
    EXPECT_EQ(content.Read("UI/Panel", kLayouts), "layout");
    EXPECT_EQ(content.Read("UI/Icons/Cash", kPictures), "cash");
    // A climbing path, an absolute one and an empty one.
    for (const std::string& outside : {std::string("../secret"), (root / "secret").string(), std::string()}) {
        EXPECT_EQ(content.Read(outside, kPictures), std::nullopt) << outside;
    }
    // The name comes back as it is spelled on the disk and without its ending. Cash lies one
    // folder deeper and isn't listed.
    EXPECT_THAT(content.List("ui", kPictures), ElementsAre("UI/Panel"));

    // What was there from the beginning is no change.
    EXPECT_THAT(content.TakeChanges(), testing::IsEmpty());
    folder.Write("content/UI/New.xml", "new");
    // A second ahead, so that the time differs even where both writes fall into one tick of the
    // file system's clock.
    std::filesystem::last_write_time(root / "content/UI/Panel.xml", std::filesystem::file_time_type::clock::now() + 1s);
    folder.Delete("content/UI/Icons/Cash.jpg");
    // The changed file and the deleted one are reported, the new one isn't, though it can be read
    // below. Taking the changes also forgets them.
    EXPECT_THAT(content.TakeChanges(), ElementsAre("UI/Icons/Cash", "UI/Panel"));
    EXPECT_THAT(content.TakeChanges(), testing::IsEmpty());
    EXPECT_EQ(content.Read("UI/New", kLayouts), "new");
}

TEST_F(Files, TheDataFolderKeepsToItself) {
    const DataFolder folder(root);
    folder.Write("scores/best.json", "[1, 2, 3]");
    // The shorter text must replace the longer one whole; written over it in place it would leave
    // "[1] 2, 3]".
    folder.Write("scores/best.json", "[1]");
    EXPECT_EQ(folder.Read("scores/best.json"), "[1]");
    EXPECT_EQ(folder.Read("scores/worst.json"), std::nullopt);
    for (const char* name : {"", "../escape", "scores/../../escape", "/etc/passwd"}) {
        EXPECT_THROW(folder.Write(name, "x"), std::invalid_argument) << name;
    }
    // A folder in the place of taken.new makes writing taken fail. Afterwards Files names neither
    // taken nor best.json, which lies in a subfolder.
    std::filesystem::create_directory(root / "taken.new");
    EXPECT_THROW(folder.Write("taken", "x"), std::runtime_error);
    EXPECT_THAT(folder.Files(), testing::IsEmpty());
}

TEST_F(Files, SettingsOutliveTheProgram) {
    std::filesystem::create_directories(root);
    const std::filesystem::path file = root / "settings";
    {
        Settings settings(file);
        settings.SetInt("BatteryEco", 1);
        settings.SetFloat("SoundVolume", 0.7f);
        settings.SetString("DiscountShown", "12/31/2026");
        settings.SetInt("WheelConfig", 3);
        settings.DeleteKey("WheelConfig");
        settings.Save();
        // Comes after Save and is lost with the object, so the stored 1 is what the next one
        // reads.
        settings.SetInt("BatteryEco", 0);
    }
    const Settings settings(file);
    EXPECT_EQ(settings.GetInt("BatteryEco"), 1);
    EXPECT_EQ(settings.GetFloat("SoundVolume"), 0.7f);
    EXPECT_EQ(settings.GetString("DiscountShown"), "12/31/2026");
    // A text isn't turned into a number; the caller's fallback is returned.
    EXPECT_EQ(settings.GetInt("DiscountShown", 5), 5);
    EXPECT_FALSE(settings.HasKey("WheelConfig"));
}

TEST_F(Files, AFirstTimeComesOnceOnADevice) {
    std::filesystem::create_directories(root);
    // This object is gone at the end of the line, so the next one can only know the key from the
    // disk: FirstTime saves by itself.
    EXPECT_TRUE(Settings(root / "settings").FirstTime("Welcome"));
    Settings settings(root / "settings");
    EXPECT_FALSE(settings.FirstTime("Welcome"));
    settings.SetInt("Welcome", 0);
    EXPECT_TRUE(settings.FirstTime("Welcome"));
}

TEST_F(Files, BrokenSettingsAreSetAside) {
    std::filesystem::create_directories(root);
    std::ofstream(root / "settings") << "this was never a database, and it is long enough to be looked at closely";
    LogCapture log;
    Settings settings(root / "settings");
    settings.SetInt("MusicOn", 1);
    settings.Save();
    EXPECT_EQ(Settings(root / "settings").GetInt("MusicOn"), 1);
    // The loss is stored with the new settings, so later programs learn of it too, while a file
    // that never existed counts as no loss.
    EXPECT_TRUE(Settings(root / "settings").WereLost());
    EXPECT_FALSE(Settings(root / "others").WereLost());
    EXPECT_THAT(log.Texts(), ElementsAre("The stored settings can't be read; they are set aside as settings.broken"));
    EXPECT_TRUE(std::filesystem::exists(root / "settings.broken"));
}

TEST_F(Files, SettingsThatCantBeStoredWorkInMemory) {
    LogCapture log;
    // SQLite creates a missing file but not its folder, so opening fails.
    Settings settings(root / "missing" / "settings");
    settings.SetInt("MusicOn", 1);
    settings.Save();
    EXPECT_EQ(settings.GetInt("MusicOn"), 1);
    EXPECT_TRUE(settings.WereLost());
    EXPECT_THAT(log.Texts(), ElementsAre("Settings can't be stored: unable to open database file"));
}

TEST_F(Files, AFolderBelongsToOneProgram) {
    std::filesystem::create_directories(root);
    {
        const FolderLock first(root);
        EXPECT_TRUE(first.IsMine());
        // The lock belongs to the opened folder and not to the process, so a second opening is
        // refused even within one program.
        EXPECT_FALSE(FolderLock(root).IsMine());
        const FullDisk disk;
        EXPECT_TRUE(FolderLock(std::filesystem::temp_directory_path()).IsMine());
    }
    EXPECT_TRUE(FolderLock(root).IsMine());
}

} // namespace
} // namespace torvane
