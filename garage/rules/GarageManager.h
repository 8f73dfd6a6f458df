#pragma once
#include "garage/rules/CarUnlockOverrides.h"
#include "garage/rules/CarUnlockStatus.h"
#include "garage/rules/CarWish.h"
#include "garage/rules/DriverUnlockStatus.h"
#include "player/progress/LeagueMilestones.h"

namespace torvane {

struct GarageMemory;

// The player's cars: what each is to him, how it becomes his, which one he drives and where they stand. The record
// names his cars in the order of their places: the one that he drives, those beside it at home, then the reserve.
class GarageManager {
public:
    static constexpr size_t MAXGARAGECARS = 9;

    GarageManager();

    // So many missing blueprints, by category, can be bought at once.
    Task<> LoadMissingBlueprintsThreshold();
    // What is stored may come from elsewhere: each car of his can race, stands in one place and wears a livery, and he
    // drives one of them.
    void PutInOrder();

    // With a livery, whether he takes that one to the races.
    CarUnlockStatus GetCarUnlockStatus(const Item& car, int32_t iconID = 0) const;
    DriverUnlockStatus GetDriverUnlockStatus(const Item& driver) const;
    bool IsPurchased(int32_t carId) const;
    // All blueprints are there, but the player hasn't unlocked them yet.
    ItemList CarsToUnlock() const;

    // The car is the player's, and he drives it. It comes in that livery, or in the one that it wears, or in its first.
    // None for a car that doesn't exist.
    std::shared_ptr<Item> ObtainCar(int32_t carId, std::optional<int32_t> defaultLivery = std::nullopt);
    // The same in the livery that was promised with it.
    std::shared_ptr<Item> UnlockCar(int32_t carId);
    // Where the car before it stood, also in the reserve. Nothing happens for a car that isn't his, or that he drives.
    void Equip(int32_t carId);
    // The cars at home stand in a ring. It turns by one place, and he drives the car that comes to the front.
    enum class SlideDirection { LEFT = 0, RIGHT = 1 };
    void MoveCar(SlideDirection direction);

    // The livery that a car wears; its first one while it isn't his. 0 for a car without any.
    int32_t LiveryOf(int32_t carId) const;
    bool HasLivery(int32_t liveryId) const;
    // A car of his changes into a livery that he may use.
    void ApplyLivery(int32_t carId, int32_t liveryId);

    // From the one that he drives on.
    std::vector<int32_t> CarsAtHome() const;
    const std::vector<int32_t>& CarsInReserve() const;
    // Two cars change places.
    void ExchangeCars(int32_t garageCar, int32_t reserveCar);

    CarUnlockOverrides Overrides;
    // What the car shop opens with next; none for the one that it chooses.
    std::optional<CarWish> CarToShow;

private:
    void Complete(int32_t carId);
    void Wear(int32_t carId, std::optional<int32_t> livery);
    void Use(const std::shared_ptr<Item>& car);
    void Arrange();
    void SortByRecentness(std::vector<int32_t>& home) const;
    void NoteReserve();
    void SwapPlaces(int32_t first, int32_t second);

    UserService& m_player = System<UserService>();
    GarageMemory& m_memory;
    LeagueMilestones& m_leagues = System<LeagueMilestones>();
    std::vector<int32_t> m_missingBlueprintsThreshold;
};

} // namespace torvane
