#include "engine/base/Log.h"
#include "engine/base/Texts.h"
#include "engine/device/Adverts.h"
#include "engine/device/Alerts.h"
#include "engine/device/ContentDelivery.h"
#include "engine/device/OutsideSignIn.h"
#include "engine/device/RemoteConfiguration.h"
#include "engine/device/Store.h"
#include "engine/device/SystemActions.h"
#include "engine/platform/Settings.h"
#include "engine/scene/World.h"

#include <filesystem>
#include <gmock/gmock.h>
#include <unistd.h>

namespace torvane {
namespace {

TEST(Alerts, AreAnsweredOneAfterTheOther) {
    World world;
    Alerts& alerts = System<Alerts>();
    const Task<int> first = alerts.Show({"No connection", "Try again?", {"Retry", "Quit"}});
    const Task<int> second = alerts.Show({"Update", "", {"Open the store"}});
    EXPECT_EQ(alerts.Current()->title, "No connection");
    // A text that isn't on the front alert throws and leaves the queue as it was.
    EXPECT_THROW(alerts.Press("Later"), std::invalid_argument);
    alerts.Press("Quit");
    // "Quit" is the second button, so its index is 1. The other alert is still open and moves to
    // the front.
    EXPECT_EQ(first.Result(), 1);
    EXPECT_FALSE(second.IsDone());
    EXPECT_EQ(alerts.Current()->title, "Update");
}

TEST(RemoteConfiguration, BringsItsValuesWhenItIsFetched) {
    World world;
    RemoteConfiguration& remote = System<RemoteConfiguration>();
    remote.available[""] = {{"ForceUpdateActive", true}, {"Duration", 3600}};
    // What is available doesn't count before it has been fetched.
    EXPECT_FALSE(remote.GetBool("ForceUpdateActive"));
    remote.answer = RemoteConfiguration::Status::Failed;
    Task<RemoteConfiguration::Status> fetch = remote.Fetch();
    EXPECT_FALSE(fetch.IsDone()) << "answers never come inside the call";
    world.AdvanceFor(0.1);
    EXPECT_EQ(fetch.Result(), RemoteConfiguration::Status::Failed);
    // A failed fetch brings no values, though they were there to be had.
    EXPECT_FALSE(remote.HasKey("ForceUpdateActive"));
    remote.answer = RemoteConfiguration::Status::Success;
    fetch = remote.Fetch();
    world.AdvanceFor(0.1);
    EXPECT_TRUE(remote.GetBool("ForceUpdateActive"));
    EXPECT_EQ(remote.GetInt("Duration"), 3600);
    // The second argument is what a missing key gives.
    EXPECT_EQ(remote.GetInt("Missing", -1), -1);
}

TEST(SystemActions, OpensWebAddressesOnly) {
    World world;
    SystemActions& actions = System<SystemActions>();
    LogCapture log;
    EXPECT_TRUE(actions.OpenAddress("https://torvane.example/terms"));
    // Another scheme, a blank inside, nothing at all, or a bare scheme name: each is refused, and
    // none may turn up in openedAddresses below.
    for (const char* other : {"file:///etc/passwd", "javascript:alert(1)", "https://a b", "", "HTTPS"}) {
        EXPECT_FALSE(actions.OpenAddress(other)) << other;
    }
    // No time passes before the check, so the address has to be opened within the call. An "&"
    // left as it is would begin another field of the mail.
    Forget(actions.ComposeMail("help@torvane.example", "A & B", "50%"));
    EXPECT_THAT(actions.openedAddresses,
                testing::ElementsAre("https://torvane.example/terms",
                                     "mailto:help%40torvane.example?subject=A%20%26%20B&body=50%25"));
}

class Purchases : public testing::Test {
protected:
    struct Buyer : Component {};
    // One run of the game. A second one on the same file stands for a restart, so the first has to
    // be gone by then.
    struct Game {
        explicit Game(const std::filesystem::path& file) : store(file) {
            // The handlers hold `this`, so a Game must stay where it was built.
            store.purchased.Add(buyer, [this](const Store::Purchase& purchase) { bought.push_back(purchase); });
            store.failed.Add(buyer, [this](const std::string&, PurchaseFailure why) { failures.push_back(why); });
            Forget(store.Initialize({{.id = "starterpack", .price = 4.99},
                                     {.id = "club", .type = Product::Type::Subscription, .price = 9.99}}));
            // Gives Initialize the time to finish before a test buys anything.
            world.AdvanceFor(0.1);
        }
        void Buy(const char* product) {
            // The account and the purpose, which the pending purchase gives back later.
            store.Buy(product, "7", "car 5");
            world.AdvanceFor(0.1);
        }
        // The order matters: buyer is made in the world's scene, and members are built from top to
        // bottom.
        World world;
        Store store;
        Buyer& buyer = world.scenes.Active().Create("buyer").Add<Buyer>();
        std::vector<Store::Purchase> bought;
        std::vector<PurchaseFailure> failures;
    };
    // Each test begins without purchases, since the file goes after the one before.
    ~Purchases() override { std::filesystem::remove_all(file); }

    // The process id keeps test runs at the same time from sharing a file.
    std::filesystem::path file =
        std::filesystem::temp_directory_path() / ("torvane-purchases-" + std::to_string(getpid()));
};

TEST_F(Purchases, CostWhatTheStoreSays) {
    Game game(file);
    const Product* pack = game.store.Find("starterpack");
    ASSERT_TRUE(pack);
    EXPECT_EQ(pack->PriceText(), "€4.99");
    System<Texts>().SetLanguage("de");
    // The same price, written by the current language: a comma, and the sign behind a no-break
    // space.
    EXPECT_EQ(pack->PriceText(), "4,99\u00A0€");
}

TEST_F(Purchases, ArePendingUntilTheyAreConfirmed) {
    {
        Game game(file);
        game.store.refusal = PurchaseFailure::UserCancelled;
        game.Buy("starterpack");
        // Fails as unavailable although the refusal is still set, so the product is looked up
        // first.
        game.Buy("unknown");
        EXPECT_EQ(game.bought.size(), 0u);
        game.store.refusal.reset();
        game.Buy("starterpack");
        EXPECT_EQ(game.bought.size(), 1u);
        // The first purchase isn't confirmed yet, so a second of the same product is refused.
        game.Buy("starterpack");
        EXPECT_THAT(game.failures,
                    testing::ElementsAre(PurchaseFailure::UserCancelled, PurchaseFailure::ProductUnavailable,
                                         PurchaseFailure::ExistingPurchasePending));
    }
    {
        Game game(file);
        // Read from the file, as this game has bought nothing itself.
        const auto pending = game.store.Pending();
        ASSERT_EQ(pending->size(), 1u) << "the game ended before it had granted the purchase";
        EXPECT_EQ(pending->front().account, "7");
        EXPECT_EQ(pending->front().purpose, "car 5");
        game.store.Confirm(pending->front());
        game.store.isReachable = false;
        // Without a connection there is no list at all, which is not the same as an empty one.
        EXPECT_FALSE(game.store.Pending());
    }
    // A third run shows that the confirmation was kept as well.
    EXPECT_TRUE(Game(file).store.Pending()->empty());
}

TEST_F(Purchases, DontKeepTheGameFromStartingWhereTheirFileIsDamaged) {
    {
        Settings kept(file);
        // JSON that breaks off in the middle, under both keys that the store reads.
        for (const char* key : {"Pending", "Subscriptions"}) kept.SetString(key, R"([{"productId": )");
        kept.Save();
    }
    const LogCapture log;
    Game game(file);
    // One error for each key, and the store works on as if it had nothing.
    EXPECT_EQ(log.Texts(Log::Level::Error).size(), 2u);
    game.Buy("starterpack");
    EXPECT_EQ(game.store.Pending()->size(), 1u);
}

TEST_F(Purchases, SubscriptionsRunUntilTheyAreCancelled) {
    // This game ends with the statement, so the next one knows the subscription only from the
    // file.
    Game(file).Buy("club");
    Game game(file);
    EXPECT_THAT(*game.store.Subscriptions("7"), testing::ElementsAre("club"));
    // A subscription belongs to the account that bought it.
    EXPECT_TRUE(game.store.Subscriptions("8")->empty());
    game.store.CancelSubscription("club", "7");
    EXPECT_TRUE(game.store.Subscriptions("7")->empty());
}

TEST(Adverts, AreLoadedThenShownOnce) {
    World world;
    Adverts& adverts = System<Adverts>();
    std::vector<std::string> heard;
    struct Screen : Component {};
    auto& screen = world.scenes.Active().Create("screen").Add<Screen>();
    // Makes a handler that notes its own name, so that the order of the signals can be compared.
    const auto note = [&](const char* what) {
        return [&heard, what](Adverts::Kind, const std::string&) { heard.emplace_back(what); };
    };
    adverts.displayed.Add(screen, note("displayed"));
    adverts.hidden.Add(screen, note("hidden"));
    adverts.rewardReceived.Add(screen, note("reward"));
    adverts.displayFailed.Add(screen,
                              [&](Adverts::Kind, const std::string&, Adverts::Error) { heard.emplace_back("failed"); });
    adverts.Load(Adverts::Kind::Rewarded, "unit");
    world.AdvanceFor(0.1);
    adverts.Show(Adverts::Kind::Rewarded, "unit");
    // Longer than the second that a shown advert takes, so that it is hidden by the end.
    world.AdvanceFor(2);
    // Not loaded again, so this one ends in "failed".
    adverts.Show(Adverts::Kind::Rewarded, "unit");
    world.AdvanceFor(0.1);
    EXPECT_THAT(heard, testing::ElementsAre("displayed", "reward", "hidden", "failed"));
}

TEST(OutsideSignIn, KeepsItsTokenWhileSomebodyIsLoggedIn) {
    World world;
    SocialNetwork& network = System<SocialNetwork>();
    // Whoever cancels isn't logged in, and there is no token.
    network.answer.status = OutsideSignIn::Result::Status::Cancelled;
    Forget(network.LogIn());
    world.AdvanceFor(0.1);
    EXPECT_EQ(network.Token(), "");
    // The default answer is a successful one.
    network.answer = {};
    Forget(network.LogIn());
    world.AdvanceFor(0.1);
    EXPECT_EQ(network.Token(), "outside-token-1");
    network.LogOut();
    EXPECT_EQ(network.UserId(), "");
}

TEST(ContentDelivery, DeliversWhatItHasWhileItIsReachable) {
    World world;
    ContentDelivery& delivery = System<ContentDelivery>();
    delivery.files["Badges/June.png"] = "picture";
    // Runs both steps as a caller would: the entry is found by its path, and the content by the
    // entry's id. Each waits a frame, which 0.2 seconds leave room for.
    const auto fetch = [&](const std::string& path) {
        const Task<std::string> task = RunTask([&delivery, path]() -> Task<std::string> {
            const ContentDelivery::Entry entry = co_await delivery.FindEntry("bucket", "release", path);
            co_return co_await delivery.GetContent("bucket", entry.entryid);
        });
        world.AdvanceFor(0.2);
        return task;
    };
    EXPECT_EQ(fetch("Badges/June.png").Result(), "picture");
    // The task keeps the exception, and Result throws it.
    EXPECT_THROW(fetch("Badges/July.png").Result(), std::runtime_error);
    delivery.isReachable = false;
    // The file is still there; only the connection is missing.
    EXPECT_THROW(fetch("Badges/June.png").Result(), std::runtime_error);
}

} // namespace
} // namespace torvane
