/*
 * Checks the event bus with listeners that write what they hear into one shared list. The tests
 * subscribe them, trigger or queue events and compare the list with what they expect. Heard
 * empties the list as it returns it, so a comparison sees only what came since the one before. A
 * listener can also run a callback in the midst of a trigger, to change the chain while it is in
 * use.
 */
#include "core/events/EventService.h"

#include <gmock/gmock.h>

namespace torvane {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

struct OnLap {
    int car = 0;
};
struct OnPit {};

class Listener : public Component {
public:
    void HearLap(const OnLap& lap) {
        heard->push_back(name + " " + std::to_string(lap.car));
        if (next) next();
    }
    void HearPit(const OnPit&) { heard->push_back(name + " pit"); }

    // Must be set before the first event, since the handlers write through it unchecked; Make does
    // that.
    std::vector<std::string>* heard = nullptr;
    std::string name;
    std::function<void()> next;
};

class Events : public testing::Test {
protected:
    Listener& Make(std::string name) {
        Listener& listener = world.scenes.Active().Create(name).Add<Listener>();
        listener.heard = &heard;
        listener.name = std::move(name);
        return listener;
    }
    std::vector<std::string> Heard() { return std::exchange(heard, {}); }

    std::vector<std::string> heard;
    // Declared before the bus and the listeners, which are made in it.
    World world;
    EventService& bus = System<EventService>();
    Listener& a = Make("a");
    Listener& b = Make("b");
};

TEST_F(Events, AreHeardInTheOrderOfSubscriptionAndOnlyOnce) {
    bus.AddListener(a, &Listener::HearLap);
    bus.AddListener(b, &Listener::HearLap);
    bus.AddListener(a, &Listener::HearLap);
    bus.AddListener(a, &Listener::HearPit);
    bus.TriggerEvent(OnLap{3});
    EXPECT_THAT(Heard(), ElementsAre("a 3", "b 3"));
    bus.RemoveListener(a, &Listener::HearLap);
    EXPECT_FALSE(bus.HasListener(a, &Listener::HearLap));
    bus.TriggerEvent(OnLap{4});
    bus.TriggerEvent(OnPit{});
    EXPECT_THAT(Heard(), ElementsAre("b 4", "a pit"));
}

TEST_F(Events, AChainIsFixedWhenItsTriggerStarts) {
    Listener& late = Make("late");
    bus.AddListener(a, &Listener::HearLap);
    bus.AddListener(b, &Listener::HearLap);
    a.next = [&] {
        a.next = nullptr;
        bus.RemoveListener(b, &Listener::HearLap);
        bus.AddListener(late, &Listener::HearLap);
        bus.TriggerEvent(OnLap{2});
    };
    bus.TriggerEvent(OnLap{1});
    // The trigger inside uses the changed chain of a and late, and ends before the outer one goes
    // on. That one still holds b, which therefore hears lap 1 last, although it was removed.
    EXPECT_THAT(Heard(), ElementsAre("a 1", "a 2", "late 2", "b 1"));
}

TEST_F(Events, OnceListenersGoAfterOneTrigger) {
    bus.AddListenerOnce(a, &Listener::HearLap);
    bus.AddListener(a, &Listener::HearLap);
    bus.AddListener(b, &Listener::HearLap);
    bus.AddListenerOnce(b, &Listener::HearLap);
    for (int lap : {1, 2}) bus.TriggerEvent(OnLap{lap});
    // A second subscription of the same owner and function is ignored, whatever its kind: a stays
    // a once listener and misses lap 2, while b stays an ordinary one and hears both.
    EXPECT_THAT(Heard(), ElementsAre("a 1", "b 1", "b 2"));
}

TEST_F(Events, SubscriptionsGoWithTheirOwnerAndWithRemoveAll) {
    bus.AddListener(a, &Listener::HearLap);
    bus.AddListener(b, &Listener::HearLap);
    DestroyNow(a.Object());
    bus.TriggerEvent(OnLap{1});
    EXPECT_THAT(Heard(), ElementsAre("b 1"));

    Listener& lasting = Make("lasting");
    bus.AddLastingListener(lasting, &Listener::HearLap);
    bus.AddListener(lasting, &Listener::HearPit);
    bus.RemoveAll();
    bus.TriggerEvent(OnPit{});
    bus.TriggerEvent(OnLap{2});
    // The kind belongs to the subscription and not to the owner: the same object keeps its lasting
    // listener for laps and loses the ordinary one for pits.
    EXPECT_THAT(Heard(), ElementsAre("lasting 2"));
}

TEST_F(Events, CanWaitForTheNextFrameOrADate) {
    EXPECT_FALSE(bus.QueueEvent(OnLap{1}));
    bus.AddListener(a, &Listener::HearLap);
    // If the refused event had been queued after all, a would hear it in this frame and the list
    // below would show it.
    world.Advance(0);
    EXPECT_TRUE(bus.QueueEvent(OnLap{1}));
    const DateTime now = world.clock.UtcNow();
    bus.TriggerEvent(OnLap{2}, now);
    // A date that has come is raised at once and overtakes lap 1, which still waits for a frame.
    EXPECT_THAT(Heard(), ElementsAre("a 2"));
    bus.TriggerEvent(OnLap{3}, now + std::chrono::seconds(10));
    world.Advance(9);
    EXPECT_THAT(Heard(), ElementsAre("a 1"));
    world.Advance(1);
    EXPECT_THAT(Heard(), ElementsAre("a 3"));
}

TEST_F(Events, TheFirstBusStays) {
    world.scenes.Active().Create("another bus").Add<EventService>();
    world.Advance(0);
    EXPECT_EQ(&System<EventService>(), &bus);
    EXPECT_EQ(world.FindAll<EventService>().size(), 1u);
}

} // namespace
} // namespace torvane
