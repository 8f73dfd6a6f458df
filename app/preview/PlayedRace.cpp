#include "app/preview/PlayedRace.h"

#include "race/model/RaceModel.h"
#include "ui/common/OnboardingGuide.h"

namespace torvane {

void StartPlayedRace(ScriptedPlayer& player) {
    // What he is told on the way he reads at once.
    const auto waitFor = [&player](const auto& condition, const char* what) {
        const auto hasComeTo = [&condition] {
            System<OnboardingGuide>().CloseMessage();
            return condition();
        };
        player.WaitUntil(hasComeTo, what, 60);
    };
    player.Press("SkipPractice", 90);
    player.Press("ChooseTyres", 60);
    waitFor([&player] { return player.Obstacle("StartRace").empty(); }, "the grid");
    player.Press("StartRace");
    waitFor([] { return System<RaceModel>().phase == RacingState::RACE; }, "the race");
}

void EndPlayedRace(ScriptedPlayer& player, bool isWon) {
    RaceModel& model = System<RaceModel>();
    auto& order = model.race.ranking.aiPosition;
    std::stable_partition(order.begin(), order.begin() + model.race.CarCount,
                          [&](int car) { return model.race.IsPlayers(car) == isWon; });
    model.SkipRace();
    player.WaitUntil([&model] { return !model.outcome.Results.empty(); }, "the end");
}

} // namespace torvane
