/*
 * Makes up six opponents from the player's own data and appends them to the participants, each
 * with a name, a car, drivers and a livery from the content. Teams that are already there stay, so
 * a caller who repeats this gets six more.
 */
#include "race/model/FakeOpponents.h"

#include "race/model/Participants.h"

namespace torvane {

namespace {

constexpr std::array<const char*, 6> kNames{"Otto's Garage",    "Harbour Lights", "Second Breakfast",
                                            "Gravel and Grace", "Tin Comet",      "Sixth Gear Saints"};
// As good as the player's first ones. Two for each team.
constexpr std::array<std::array<int, 2>, 6> kDrivers{
    {{4001, 4002}, {4003, 4005}, {4007, 4009}, {4014, 4015}, {4016, 4018}, {4020, 4023}}};
constexpr std::array<int, 6> kCars{1005, 1008, 1011, 1016, 1030, 1031};

} // namespace

void AddFakeOpponents(std::vector<RacePlayer>& participants, PlayerModel& player, const RacingContent& content,
                      Random& random) {
    // Set before the loop, which finds the rival by this Id.
    player.OpponentId = player.OpponentName = kNames.front();
    for (size_t i = 0; i < kNames.size(); ++i) {
        const char* name = kNames[i];
        // Two places for each team: behind the player's alone, the first gets 2 and 3 and the
        // sixth 12 and 13.
        const auto place = static_cast<int>(2 * participants.size());
        RacePlayer team = FillPlayerStruct(player, content, {place, place + 1});
        team.Id = team.Name = name;
        team.Type = team.Id == player.OpponentId ? RacePlayer::PlayerType::Real : RacePlayer::PlayerType::AI;
        // One pick for both cars of a team; two teams may get the same.
        const int car = random.Pick(kCars);
        for (RacePlayerCar& other : team.Cars) other.CarId = car;
        for (size_t driver = 0; driver < team.Drivers.size(); ++driver) {
            team.Drivers[driver].DriverId = kDrivers[i].at(driver);
        }
        team.LiveryItemID = content.cars.Get(car).Liveries.at(0);
        participants.push_back(std::move(team));
    }
}

} // namespace torvane
