#include "app/preview/SampleHome.h"
#include "app/shots/Shots.h"
#include "core/events/EventService.h"
#include "events/rules/DailyRaces.h"
#include "ui/common/home/HomeEvents.h"

namespace torvane {
namespace {

class Shots {
public:
    explicit Shots(const Album::Order& order) : m_home(order.size), m_album(m_home.world, order) {}

    void Today() {
        std::vector<DailyRaceData>& races = m_user.User.PlayerDailyRaces;
        // One of each kind, with each kind of prize.
        const std::array prizes{RewardStruct{RewardStruct::Kind::Currency, "SOFT", 10000},
                                RewardStruct{RewardStruct::Kind::Booster, "BRONZE", 2},
                                RewardStruct{RewardStruct::Kind::Item, "1015", 3}};
        for (size_t i = 0; i < races.size(); ++i) {
            races[i].RaceType = static_cast<DailyRaceData::Kind>(i);
            races[i].Reward = prizes.at(i);
        }
        races[2].League = 4;
        EventService::Raise(OnTodayWanted{});
        m_album.Take("today", 1);
        races[0].DRStatus = DailyRaceData::Status::Rewarding;
        races[1].DRStatus = DailyRaceData::Status::Collected;
        System<DailyRaces>().changed();
        m_album.Take("today won", 1);
        races[1].endTime = {};
        Forget(System<DailyRaces>().SetupRaces());
        m_album.Take("one leaves", 0.12);
        m_album.Take("another follows", 0.22);
        m_album.TakeAfter("Documentation", "explained", 1);
    }

private:
    SampleHome m_home;
    Album m_album;
    UserService& m_user = System<UserService>();
};

} // namespace

void PhotographDays(const Album::Order& order) {
    Shots shots(order);
    shots.Today();
}

} // namespace torvane
