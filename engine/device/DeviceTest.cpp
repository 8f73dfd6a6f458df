#include "engine/device/Alerts.h"
#include "engine/device/RemoteConfiguration.h"
#include "engine/scene/World.h"

#include <gmock/gmock.h>

namespace torvane {
namespace {

TEST(Alerts, AreAnsweredOneAfterTheOther) {
    World world;
    Alerts& alerts = world.System<Alerts>();
    const Task<int> first = alerts.Show({"No connection", "Try again?", {"Retry", "Quit"}});
    const Task<int> second = alerts.Show({"Update", "", {"Open the store"}});
    EXPECT_EQ(alerts.Current()->title, "No connection");
    EXPECT_THROW(alerts.Press("Later"), std::invalid_argument);
    alerts.Press("Quit");
    EXPECT_EQ(first.Result(), 1);
    EXPECT_FALSE(second.IsDone());
    EXPECT_EQ(alerts.Current()->title, "Update");
}

TEST(RemoteConfiguration, BringsItsValuesWhenItIsFetched) {
    World world;
    RemoteConfiguration& remote = world.System<RemoteConfiguration>();
    remote.available[""] = {{"ForceUpdateActive", true}, {"Duration", 3600}};
    EXPECT_FALSE(remote.GetBool("ForceUpdateActive"));
    remote.answer = RemoteConfiguration::Status::Failed;
    Task<RemoteConfiguration::Status> fetch = remote.Fetch();
    EXPECT_FALSE(fetch.IsDone()) << "answers never come inside the call";
    world.AdvanceFor(0.1);
    EXPECT_EQ(fetch.Result(), RemoteConfiguration::Status::Failed);
    EXPECT_FALSE(remote.HasKey("ForceUpdateActive"));
    remote.answer = RemoteConfiguration::Status::Success;
    fetch = remote.Fetch();
    world.AdvanceFor(0.1);
    EXPECT_TRUE(remote.GetBool("ForceUpdateActive"));
    EXPECT_EQ(remote.GetInt("Duration"), 3600);
    EXPECT_EQ(remote.GetInt("Missing", -1), -1);
}

} // namespace
} // namespace torvane
