/*
 * Checks that pictures come by code or id with a default for the rest, and that a team's own
 * picture replaces the usual one once delivered, unless a later call has taken its place.
 */
#include "core/config/Configuration.h"
#include "core/services/ContentDeliveryService.h"
#include "engine/device/ContentDelivery.h"
#include "ui/common/Pictures.h"
#include "ui/common/ScreenFixture.h"
#include "ui/common/TeamPicture.h"

namespace torvane {
namespace {

TEST(Pictures, ComeByCodeOrIdWithADefault) {
    World world;
    UseContent(OpenContent());
    const auto load = [&](const char* path) { return System<Resources>().Load<Picture>(path); };
    // These compare pointers, so both sides must be the same loaded object, not just equal pixels.
    EXPECT_EQ(FlagPicture("gb"), load("Flags/gb"));
    EXPECT_EQ(CardPicture(100), load("Inventory/100"));
    EXPECT_EQ(PersonPicture(3000), load("Inventory/Transparent/3000_trans"));
    // Asks only that there is a picture, not which one. Id 100 has a card above, but is asked for
    // as a person here.
    const std::vector defaults{FlagPicture("atlantis"), FlagPicture(""), CardPicture(-1), PersonPicture(100)};
    for (const auto& picture : defaults) EXPECT_TRUE(picture);
}

class TeamPictures : public ScreenTest {};

TEST_F(TeamPictures, ComeInPlaceOfTheUsualOne) {
    System<DeliveryConfiguration>().available["ccd"]["CCD_CONFIG_KEY"] =
        JsonValue(JsonValue::Object{{"bucketId", "b"}, {"badgeName", "release"}});
    // Two pixels of four bytes make the 8 bytes. The width of 2 identifies this picture below.
    System<ContentDelivery>().files["21.png"] = EncodePng(2, 1, std::vector<uint8_t>(8, 255));
    Forget(System<ContentDeliveryService>().Initialize());
    auto& avatar = world.scenes.Active().Create("Avatar").Add<Image>();
    const auto usual = System<Configuration>().GetPlayerPicture(false);
    ShowTeamPicture(avatar, false, "21.png");
    EXPECT_EQ(avatar.picture, usual);
    world.AdvanceFor(1);
    EXPECT_EQ(avatar.picture->Width(), 2);
    // Another team takes the place of one whose picture is still on its way.
    ShowTeamPicture(avatar, false, "21.png");
    // Comes before any frame has passed. The delivery above took no more than a second, so after
    // the same time the first call would have shown its picture if it still counted.
    ShowTeamPicture(avatar, false, "");
    world.AdvanceFor(1);
    EXPECT_EQ(avatar.picture, usual);
}

} // namespace
} // namespace torvane
