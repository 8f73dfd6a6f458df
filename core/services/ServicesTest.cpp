/*
 * Tests the two ways to reach something shared: the registry of services by interface, and the
 * scene component that is found or made on demand. Captured log texts show that misuse is reported
 * as well as handled.
 */
#include "core/services/ServiceLocator.h"
#include "core/services/Singleton.h"

#include <gmock/gmock.h>

namespace torvane {
namespace {

using testing::ElementsAre;

struct IBundleService : IGameService {};
struct BundleService : IBundleService {};

TEST(ServiceLocator, KeepsTheFirstServiceOfAnInterface) {
    World world;
    ServiceLocator::Initialize();
    const auto first = std::make_shared<BundleService>();
    LogCapture log;
    // The type is spelled out because it becomes the key; left to deduction, the service would be
    // filed under BundleService.
    ServiceLocator::Current()->Register<IBundleService>(first);
    ServiceLocator::Current()->Register<IBundleService>(std::make_shared<BundleService>());
    EXPECT_EQ(&ServiceLocator::Current()->Get<IBundleService>(), first.get());
    // A second Initialize puts an empty registry in place of the first, so the lookup that has
    // just worked now throws.
    ServiceLocator::Initialize();
    EXPECT_THROW(ServiceLocator::Current()->Get<IBundleService>(), std::logic_error);
    EXPECT_THAT(log.Texts(), ElementsAre("Attempted to register service of type IBundleService which is already "
                                         "registered with the ServiceLocator.",
                                         "IBundleService not registered with ServiceLocator"));
}

class EconomyService : public Singleton<EconomyService> {};

TEST(Singleton, IsFoundOrMadeAndEndsWithItsObject) {
    World world;
    LogCapture log;
    EconomyService& made = EconomyService::Instance();
    EXPECT_EQ(made.Object().Name(), "(singleton) EconomyService");
    EXPECT_EQ(&EconomyService::Instance(), &made);
    // Destroying the object empties the remembered reference, so the next Instance searches again
    // instead of returning the old component.
    DestroyNow(made.Object());

    EconomyService& first = world.scenes.Active().Create("first").Add<EconomyService>();
    // Adding a second one isn't refused. Only the next call of Instance notices both, keeps the
    // first, destroys the other and warns once.
    world.scenes.Active().Create("second").Add<EconomyService>();
    EXPECT_EQ(&EconomyService::Instance(), &first);
    EXPECT_EQ(world.FindAll<EconomyService>().size(), 1u);
    EXPECT_EQ(log.Texts(Log::Level::Warning).size(), 1u);
}

} // namespace
} // namespace torvane
