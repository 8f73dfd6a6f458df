#pragma once
#include "app/preview/PlayedRace.h"
#include "app/tests/HomeFixture.h"
#include "app/tests/WayBack.h"
#include "backend/local/LocalBackend.h"
#include "engine/ui/FirstLook.h"
#include "player/progress/CareerMemory.h"
#include "player/races/RaceMemory.h"
#include "ui/common/HomeStage.h"

namespace torvane {

// Whole ranked races.
class RankedRaces : public HomeTest {
protected:
    static constexpr int kPoints = 300;

    explicit RankedRaces(bool celebrates = false) : HomeTest({.isBeginner = true, .celebrates = celebrates}) {
        Player().User.SetCurrency(Currency::Cash(100000));
        Player().Part<RaceMemory>().RankedWinStreak = 0;
        BeginWith(kPoints);
    }

    static int CountCards() {
        int count = 0;
        for (const auto& card : Player().Inventory.Items) count += card->Count();
        return count;
    }
    static int CountOf(int id) {
        const auto card = Player().Inventory.GetItemById(id);
        return card ? card->Count() : 0;
    }
    void BeginWith(int leaguePoints) {
        Player().User.SetLeaguePoints(leaguePoints);
        world.AdvanceFor(3);
        // He has been there for long.
        Player().Part<CareerMemory>().DivisionToCelebrate.clear();
        Player().RequestSaveUser();
        world.AdvanceFor(3);
        BeginAnew();
    }
    using OptionalFaults = std::optional<LocalBackend::Faults>;
    void Race(bool isWon, const OptionalFaults& faults = {}) {
        Press("PlayButton", 30);
        Press("Highest/Race");
        Finish(isWon, faults);
    }
    // Until the result opens, from where on the backend has these faults. The player's cars are put before or behind
    // all others, and the laps are cut short.
    void Finish(bool isWon, const OptionalFaults& faults = {}) {
        StartPlayedRace(*this);
        Change(faults);
        EndPlayedRace(*this, isWon);
    }
    void Collect(const OptionalFaults& faults = {}) {
        Press("GoToRewards", 200);
        Change(faults);
        Press("Rewards/Next", 30);
    }

    // Through all cards and popups, and past the prize wheel, until the home is free.
    void LookAtAll() {
        world.AdvanceFor(1);
        for (int i = 0; i < 3000 && (System<HomeStage>().IsTaken() || !Popup().empty()); ++i) {
            if (!Popup().empty()) {
                System<PopupController>().ClosePopup();
            } else if (CanPress("WheelScreen/Quit")) {
                Press("WheelScreen/Quit");
            } else {
                Tap(world.screen.Size() / 2);
            }
        }
    }
    // What a day brings comes in turn, with some moments in between.
    void LookAtTheDay() {
        for (int i = 0; i < 5; ++i) LookAtAll();
    }
    // Rows also lie under the bars of their screen, where nobody can press them.
    void PressInRow(const std::string& row, const std::string& control) {
        const Vector2 middle = world.screen.Size() / 2;
        for (int i = 0; i < 40 && !CanPress(row + "/" + control); ++i) {
            const auto* object = world.FindObject(row);
            if (!object) break;
            const float way = middle.y - object->Get<Rectangle>()->ScreenRect().Center().y;
            Drag(middle, {0, std::clamp(way, -0.6f * middle.y, 0.6f * middle.y)});
        }
        Press(row + "/" + control, 30);
    }
    void GoBack() {
        LookAtAll();
        GoBackOrGiveJoker(*this);
    }
    // Out of whatever he has entered.
    void GoToHQ() {
        // Something else may come while he looks.
        const auto isFree = [this] {
            world.AdvanceFor(FirstLook::kSeconds, kFrame);
            return CanPress("BottomPanel/HQ");
        };
        for (int i = 0; i < 10 && !isFree(); ++i) {
            // What has opened by itself may be all that is in the way.
            LookAtAll();
            if (!isFree()) GoBack();
        }
        Press("BottomPanel/HQ");
        world.AdvanceFor(2);
    }
    // Also where jokers that he has kept lead him away again.
    void StayAtHQ() {
        GoToHQ();
        for (int i = 0; i < 5 && !CanPress("Facilities"); ++i) GoToHQ();
    }

private:
    // None mend what was wrong before.
    void Change(const OptionalFaults& faults) {
        System<LocalBackend>().faults = {};
        if (faults) Faults() = *faults;
    }
};

} // namespace torvane
