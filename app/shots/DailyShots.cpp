/*
 * Photographs what a day brings the player at home: the prize wheel, the gift calendar, the
 * banners and the daily races. The methods write the wanted state straight into the player's
 * memory, then open the screen through an event or the popup controller and let the album take it.
 * They share one running game, so what one method changes is what the next one finds. The wheel
 * and the calendar each reset the day's gift first, while the banners and the list of today work
 * on the same daily races.
 */
#include "app/shots/Shots.h"
#include "app/shots/ShotsAtHome.h"
#include "core/events/EventService.h"
#include "events/rules/DailyRaces.h"
#include "events/rules/EventMemory.h"
#include "events/rules/EventRequests.h"
#include "player/time/GiftMemory.h"
#include "player/time/TodaysGift.h"
#include "ui/common/popups/PopupController.h"

namespace torvane {
namespace {

class Shots : public ShotsAtHome {
public:
    using ShotsAtHome::ShotsAtHome;

    // What the home tells of the day.
    void Banners() {
        std::vector<DailyRaceData>& races = m_user.Part<EventMemory>().PlayerDailyRaces;
        // The index becomes the kind, so that the races differ and each banner awaited below can
        // come up.
        for (size_t i = 0; i < races.size(); ++i) races[i].RaceType = static_cast<DailyRaceData::Kind>(i);
        races[2].League = 4;
        for (const std::string banner :
             {"DailyRace1", "DailyRace2", "DailyRace3", "TestDrive", "WheelSpin", "DailyRaces"}) {
            const std::string control = "EventBanners/" + banner;
            // The banners change by themselves, so the script waits for the right one instead of
            // pressing anything.
            m_player.Await(control, 90);
            m_album.Take("home with " + banner, 1);
        }
        m_album.TakeAfter("EventBanners/DailyRaces", "one of today's races", 1);
        m_player.Press("DailySummary/Close");
    }

    void Today() {
        std::vector<DailyRaceData>& races = m_user.Part<EventMemory>().PlayerDailyRaces;
        // One of each kind, with each kind of prize.
        const std::array prizes{RewardStruct{RewardStruct::Kind::Currency, "SOFT", 10000},
                                RewardStruct{RewardStruct::Kind::Booster, "BRONZE", 2},
                                RewardStruct{RewardStruct::Kind::Item, "1015", 3}};
        // This needs exactly three races: prizes.at throws for a fourth, and races[2] below reads
        // the third.
        for (size_t i = 0; i < races.size(); ++i) {
            races[i].RaceType = static_cast<DailyRaceData::Kind>(i);
            races[i].Reward = prizes.at(i);
        }
        races[2].League = 4;
        EventService::Raise(OnTodayWanted{});
        m_album.Take("today", 1);
        races[0].DRStatus = DailyRaceData::Status::Rewarding;
        races[1].DRStatus = DailyRaceData::Status::Collected;
        // The states were written past the rules, so the change has to be announced by hand for
        // the open screen to follow.
        System<DailyRaces>().changed();
        m_album.Take("today won", 1);
        // A default end time lies far in the past, so that the setup below finds this race over
        // and can put another in its place.
        races[1].endTime = {};
        Forget(System<DailyRaces>().SetupRaces());
        m_album.Take("one leaves", 0.12);
        m_album.Take("another follows", 0.22);
        m_album.TakeAfter("Documentation", "explained", 1);
    }

    void Wheel() {
        FreeGift();
        EventService::Raise(OnWheelWanted{});
        m_album.Take("the wheel comes", 0.1);
        m_player.Await("Pedal");
        m_album.Take("wheel", 1);
        // The pedal is still held when this returns; the release follows only after the picture of
        // the turning wheel.
        Hold(2);
        m_album.Take("wheel turns");
        m_world.input.Release(m_pedal);
        m_album.Take("it slows down", 2);
        m_player.Await("WheelScreen/Collect");
        m_album.Take("won", 3);
        // Swaps the prize between winning and collecting, so that the collected one is known
        // whatever the wheel chose: if Winner is 3, entry 3 becomes 500 SOFT. An index outside the
        // entries makes at throw.
        m_user.Part<GiftMemory>()
            .WheelSpin->Config.Entries.at(static_cast<size_t>(m_user.Part<GiftMemory>().WheelSpin->Winner))
            .Reward = {.CurrencyId = "SOFT", .Amount = 500};
        m_player.Press("WheelScreen/Collect");
        m_album.Take("golden", 2);
        m_player.Press("WheelScreen/Quit");
        m_album.Take("home", 2);
    }
    void Calendar() {
        FreeGift();
        // A reference, so that the day and the gifts set below reach the calendar itself and not a
        // copy.
        CalendarWeek& week = *System<TodaysGift>().Calendar;
        week.CurrentDay = 2;
        OpenCalendar("calendar");
        const CalendarReward discount{.DiscountId = "Booster", .DiscountValue = 30};
        const CalendarReward cash{.CurrencyId = "SOFT", .Amount = 12000};
        // Seven days, of which the third, fifth and seventh bring two gifts at once.
        week.Days = {{{discount}},
                     {{{.LiveryId = 101402}}},
                     {{cash, {.BoosterId = "SILVER"}}},
                     {{{.Amount = 3, .CardId = 4003}}},
                     {{{.DiscountId = "Credits", .DiscountValue = 20}, {.Amount = 2, .CardId = 4010}}},
                     {{{.Amount = 2, .JokerId = 102}}},
                     {{{.BoosterId = "GOLD"}, {.DiscountId = "Cash", .DiscountValue = 50}}}};
        OpenCalendar("calendar with every kind of gift");
    }

private:
    void OpenCalendar(const char* picture) {
        System<PopupController>().Open("ConnectionCalendarPopup");
        m_album.Take(picture, 1);
        System<PopupController>().ClosePopup();
        m_world.AdvanceFor(1);
    }
    // Forgets the gift days noted so far before the day's gift arrives, as a gift already noted
    // could keep it away.
    void FreeGift() {
        m_user.Part<GiftMemory>().GiftDays = {};
        System<TodaysGift>().Arrive();
    }
    void Hold(double seconds) {
        m_pedal = m_world.FindObject("Pedal")->Get<Rectangle>()->ScreenRect().Center();
        m_world.input.Press(m_pedal);
        m_world.AdvanceFor(seconds);
    }

    // Where Hold pressed, kept so that the release happens at the same point even though the wheel
    // has moved on.
    Vector2 m_pedal;
    UserService& m_user = System<UserService>();
};

} // namespace

// Today comes last because it changes prizes and states and has a race replaced, which the banners
// would otherwise show.
void PhotographDays(const Album::Order& order) {
    Shots shots(order);
    shots.Wheel();
    shots.Calendar();
    shots.Banners();
    shots.Today();
}

} // namespace torvane
