#include "engine/scene/ContentSource.h"
#include "engine/scene/Resources.h"
#include "engine/scene/World.h"
#include "ui/common/Pictures.h"

#include <gtest/gtest.h>

namespace torvane {
namespace {

TEST(Pictures, ComeByCodeOrIdWithADefault) {
    World world;
    UseContent(OpenContent());
    const auto load = [&](const char* path) { return System<Resources>().Load<Picture>(path); };
    EXPECT_EQ(FlagPicture("gb"), load("Flags/gb"));
    EXPECT_EQ(CardPicture(100), load("Inventory/100"));
    EXPECT_EQ(PersonPicture(3000), load("Inventory/Transparent/3000_trans"));
    const std::vector defaults{FlagPicture("atlantis"), FlagPicture(""), CardPicture(-1), PersonPicture(100)};
    for (const auto& picture : defaults) EXPECT_TRUE(picture);
}

} // namespace
} // namespace torvane
