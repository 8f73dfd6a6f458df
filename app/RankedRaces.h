#pragma once
#include "app/Program.h"
#include "app/preview/NewPlayer.h"
#include "backend/local/LocalBackend.h"
#include "core/scenes/ChangeScene.h"
#include "engine/platform/Settings.h"
#include "player/record/UserService.h"
#include "race/model/RaceModel.h"
#include "ui/common/OnboardingGuide.h"

#include <filesystem>
#include <gmock/gmock.h>
#include <unistd.h>

namespace torvane {

// From the race's scene until its cars drive.
inline void StartRace(ScriptedPlayer& player) {
    player.WaitUntil([&] { return player.Obstacle("SkipPractice").empty(); }, "the practice", 60);
    player.Press("SkipPractice");
    player.Press("ChooseTyres", 60);
    player.Press("StartRace");
    const auto isRacing = [] {
        // What he is told on the grid he reads at once.
        System<OnboardingGuide>().CloseMessage();
        return System<RaceModel>().phase == RacingState::RACE;
    };
    player.WaitUntil(isRacing, "the race", 60);
}

// Whole ranked races of a player whom the backend knows. The program can end at any moment and begin anew.
class RankedRaces : public testing::Test, protected ScriptedPlayer {
protected:
    static constexpr int kPoints = 300;
    // Otherwise what he has reached is celebrated another time.
    bool celebrates = false;

    RankedRaces() {
        std::filesystem::remove_all(m_options.data);
        m_program.emplace(m_options);
        System<Settings>().SetInt("IntroShown", 1);
        NewPlayer().SkipLessons();
        AwaitHome();
        Player().SetCurrency(Currency::Cash(100000));
        Player().rankedWinStreak = 0;
        System<UserService>().SetTutorialStep(TutorialState::DONE_MARKETING);
        BeginWith(kPoints);
    }
    ~RankedRaces() override {
        m_program.reset();
        std::filesystem::remove_all(m_options.data);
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
    void AwaitHome() {
        WaitUntil([] { return World::Current().scenes.IsLoaded("MainView_Extend"); }, "the home", 30);
        if (!celebrates) World::Current().FindObject("Celebrations")->SetActive(false);
        World::Current().AdvanceFor(1);
        // After the second and the third race the curtain tells a story, until he has read it.
        if (Obstacle("Return").empty()) Press("Return");
        World::Current().AdvanceFor(2);
    }
    // Nothing is saved on the way out, unless he leaves properly. He may stay away for some time.
    void BeginAnew(bool isProper = false, std::chrono::hours away = {}) {
        const DateTime next = World::Current().clock.UtcNow() + away;
        if (isProper) m_program->Close();
        m_program.reset();
        m_program.emplace(m_options);
        World::Current().clock.SetUtcNow(next);
        AwaitHome();
    }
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
        StartRace(*this);
        RaceModel& model = System<RaceModel>();
        auto& order = model.race.ranking.aiPosition;
        std::stable_partition(order.begin(), order.begin() + model.race.CarCount,
                              [&](int car) { return model.race.IsPlayers(car) == isWon; });
        Faults() = faults;
        model.SkipRace();
        WaitUntil([&] { return !model.outcome.Results.empty(); }, "the end");
    }
    void Collect(const LocalBackend::Faults& faults = {}) {
        Press("GoToRewards", 200);
        Faults() = faults;
        Press("Rewards/Next", 30);
    }

private:
    const Program::Options m_options{.data = testing::TempDir() + "torvane-ranked-" + std::to_string(getpid()),
                                     .size = {540, 1170}};
    std::optional<Program> m_program;
};

} // namespace torvane
