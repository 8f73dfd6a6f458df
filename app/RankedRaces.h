#pragma once
#include "app/ReturningPlayer.h"
#include "app/WayBack.h"
#include "app/preview/PlayedRace.h"
#include "backend/local/LocalBackend.h"
#include "engine/ui/FirstLook.h"
#include "player/races/RaceMemory.h"
#include "ui/common/HomeStage.h"
#include "ui/common/popups/PopupController.h"

namespace torvane {

// Whole ranked races.
class RankedRaces : public ReturningPlayer {
protected:
    static constexpr int kPoints = 300;

    RankedRaces() {
        Player().SetCurrency(Currency::Cash(100000));
        System<UserService>().Part<RaceMemory>().RankedWinStreak = 0;
        BeginWith(kPoints);
    }

    static User& Player() { return System<UserService>().User; }
    static int Cash() { return Player().GetCurrency(Currency::Type::Cash); }
    static int CountCards() {
        int count = 0;
        for (const auto& card : System<UserService>().Inventory.Items) count += card->Count();
        return count;
    }
    static int CountOf(int id) {
        const auto card = System<UserService>().Inventory.GetItemById(id);
        return card ? card->Count() : 0;
    }
    static LocalBackend::Faults& Faults() { return System<LocalBackend>().faults; }
    void BeginWith(int leaguePoints) {
        Player().SetLeaguePoints(leaguePoints);
        System<UserService>().RequestSaveUser();
        World::Current().AdvanceFor(3);
        BeginAnew();
    }
    void Race(bool isWon, const LocalBackend::Faults& faults = {}) {
        Press("PlayButton", 30);
        Press("Highest/Race");
        Finish(isWon, faults);
    }
    // Until the result opens, from where on the backend has these faults. The player's cars are put before or behind
    // all others, and the laps are cut short.
    void Finish(bool isWon, const LocalBackend::Faults& faults = {}) {
        StartPlayedRace(*this);
        Faults() = faults;
        EndPlayedRace(*this, isWon);
    }
    void Collect(const LocalBackend::Faults& faults = {}) {
        Press("GoToRewards", 200);
        Faults() = faults;
        Press("Rewards/Next", 30);
    }

    // Through all cards and popups, and past the prize wheel, until the home is free.
    void LookAtAll() {
        PopupController& popups = System<PopupController>();
        World::Current().AdvanceFor(1);
        for (int i = 0; i < 3000 && (System<HomeStage>().IsTaken() || !popups.OpenedPanel().empty()); ++i) {
            if (!popups.OpenedPanel().empty()) {
                popups.ClosePopup();
            } else if (Obstacle("WheelScreen/Quit").empty()) {
                Press("WheelScreen/Quit");
            } else {
                Tap(World::Current().screen.Size() / 2);
            }
        }
    }
    // What a day brings comes in turn, with some moments in between.
    void LookAtTheDay() {
        for (int i = 0; i < 5; ++i) LookAtAll();
    }
    // Rows also lie under the bars of their screen, where nobody can press them.
    void PressInRow(const std::string& row, const std::string& control) {
        const Vector2 middle = World::Current().screen.Size() / 2;
        for (int i = 0; i < 40 && !Obstacle(row + "/" + control).empty(); ++i) {
            const auto* object = World::Current().FindObject(row);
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
            World::Current().AdvanceFor(FirstLook::kSeconds, kFrame);
            return Obstacle("BottomPanel/HQ").empty();
        };
        for (int i = 0; i < 10 && !isFree(); ++i) {
            // What has opened by itself may be all that is in the way.
            LookAtAll();
            if (!isFree()) GoBack();
        }
        Press("BottomPanel/HQ");
        World::Current().AdvanceFor(2);
    }
    // Also where jokers that he has kept lead him away again.
    void StayAtHQ() {
        GoToHQ();
        for (int i = 0; i < 5 && !Obstacle("Facilities").empty(); ++i) GoToHQ();
    }
};

} // namespace torvane
