/*
 * Checks the delivery of pictures against files and a configuration that the tests set themselves.
 * WidthOf runs a whole request in simulated time, and each picture has its own width, so the
 * number tells which copy was shown; 0 stands for none.
 */
#include "core/services/ContentDeliveryService.h"
#include "engine/base/Log.h"
#include "engine/platform/Settings.h"
#include "engine/scene/World.h"

#include <gmock/gmock.h>
#include <unistd.h>

namespace torvane {
namespace {

class Delivery : public testing::Test {
protected:
    Delivery() {
        // A real folder serves as cache, so the tests can look into it and change its files behind
        // the service's back.
        service.cache.emplace(folder);
        delivery.files["Banner.png"] = Png(2);
        System<DeliveryConfiguration>().available["ccd"]["CCD_CONFIG_KEY"] =
            JsonValue(JsonValue::Object{{"bucketId", "b"}, {"badgeName", "release"}});
    }
    ~Delivery() override { std::filesystem::remove_all(folder); }

    static std::string Png(int width) { return EncodePng(width, 1, std::vector<uint8_t>(width * 4UL, 255)); }
    // None for no picture.
    int WidthOf(const std::string& name) {
        const auto task = service.GetSprite(name);
        // Longer than the 0.8 seconds for which a request waits for its configuration, so the task
        // has ended when its result is read.
        world.AdvanceFor(1.5);
        return task.Result() ? task.Result()->Width() : 0;
    }

    // The process id keeps test runs at the same time out of each other's folder.
    const std::filesystem::path folder =
        std::filesystem::temp_directory_path() / ("torvane-delivery-" + std::to_string(getpid()));
    LogCapture log;
    World world;
    ContentDelivery& delivery = System<ContentDelivery>();
    ContentDeliveryService& service = System<ContentDeliveryService>();
};

TEST_F(Delivery, PicturesAreKeptUntilTheyChange) {
    EXPECT_EQ(WidthOf("Banner.png"), 0) << "nobody has said where they are";
    Forget(service.Initialize());
    EXPECT_EQ(WidthOf("Banner.png"), 2);
    EXPECT_FALSE(System<RemoteConfiguration>().HasKey("CCD_CONFIG_KEY")) << "the game's own stays as it was";
    const DataFolder kept(folder);
    // What is kept is shown, not what has come.
    kept.Write("Banner.png", Png(3));
    EXPECT_EQ(WidthOf("Banner.png"), 3);
    // The hash still matches but the bytes can't be read, so the picture is downloaded again.
    kept.Write("Banner.png", "damaged");
    EXPECT_EQ(WidthOf("Banner.png"), 2);
    delivery.files["Banner.png"] = Png(5);
    EXPECT_EQ(WidthOf("Banner.png"), 5);
    // The picture of width 5 is still kept, but its hash can't be compared without the service.
    delivery.isReachable = false;
    EXPECT_EQ(WidthOf("Banner.png"), 0);
}

TEST_F(Delivery, NoPictureIsTooLargeForTheDevice) {
    Forget(service.Initialize());
    // One pixel high and far beyond 4096 wide: little to send, but refused before anything is
    // stored.
    delivery.files["Team.png"] = Png(100000);
    EXPECT_EQ(WidthOf("Team.png"), 0);
    EXPECT_TRUE(DataFolder(folder).Files().empty());
}

TEST_F(Delivery, TheLastConfigurationHoldsWhereNoneComes) {
    System<DeliveryConfiguration>().available.clear();
    // Stored as an earlier start would have left it; Initialize finds nothing newer and reads
    // this.
    System<Settings>().SetString("CCD_CONFIG_KEY", R"({"bucketId": "b", "badgeName": "release"})");
    Forget(service.Initialize());
    EXPECT_EQ(WidthOf("Banner.png"), 2);
}

TEST_F(Delivery, OnlyPlainNamesBecomeFiles) {
    Forget(service.Initialize());
    for (const char* name : {"../Banner.png", "/tmp/Banner.png", "..", ""}) {
        // The service does offer a file under each name, so a 0 comes from the check of the name,
        // not from a missing file.
        delivery.files[name] = Png(2);
        EXPECT_EQ(WidthOf(name), 0) << name;
    }
    EXPECT_TRUE(DataFolder(folder).Files().empty());
}

} // namespace
} // namespace torvane
