#include "race/model/FakeOpponents.h"

#include "race/model/Participants.h"

namespace torvane {

namespace {

constexpr std::array<const char*, 6> NAMES{"Otto's Garage",    "Harbour Lights", "Second Breakfast",
                                           "Gravel and Grace", "Tin Comet",      "Sixth Gear Saints"};
constexpr std::array<int, 6> CARS{1005, 1008, 1011, 1016, 1030, 1031};

} // namespace

void AddFakeOpponents(std::vector<RacePlayer>& participants, PlayerModel& player, const RacingContent& content,
                      Random& random) {
    player.OpponentId = player.OpponentName = NAMES.front();
    for (const char* name : NAMES) {
        const auto place = static_cast<int>(2 * participants.size());
        RacePlayer team = FillPlayerStruct(player, content, {place, place + 1});
        team.Id = team.Name = name;
        team.Type = team.Id == player.OpponentId ? RacePlayer::PlayerType::Real : RacePlayer::PlayerType::AI;
        const int car = CARS[random.Range(0, static_cast<int32_t>(CARS.size()))];
        for (RacePlayerCar& other : team.Cars) other.CarId = car;
        team.LiveryItemID = content.cars.Get(car).Liveries.at(0);
        participants.push_back(std::move(team));
    }
}

} // namespace torvane
