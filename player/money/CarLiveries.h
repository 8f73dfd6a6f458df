#pragma once
#include "engine/scene/System.h"
#include "player/record/UserService.h"

namespace torvane {

enum class CarLiveryUnlockStatus { UNAVAILABLE = 0, OWNED = 1, AVAILABLE_RACEPASS = 2, AVAILABLE_SHOP = 3 };

// The player has taken a livery, for money or as a gift.
struct OnNewLiveryAcquired {
    int32_t liveryId = 0;
    Currency price;
    // What its car wore until then; 0 for the first one of a car that has worn none yet.
    int32_t wornBefore = 0;
};
// One that he has won waits in the garage until he puts it on.
struct OnLiveryWon {
    int32_t liveryId = 0;
};

// Which liveries the player has, and where he can get the others.
class CarLiveries {
public:
    CarLiveryUnlockStatus GetAvailableCarLivery(int32_t liveryID) const;
    // A livery that the player has stays his.
    void SetAvailableCarLivery(int32_t liveryID, CarLiveryUnlockStatus status) { m_offered[liveryID] = status; }

private:
    const UserService& m_player = System<UserService>();
    std::map<int32_t, CarLiveryUnlockStatus> m_offered;
};

} // namespace torvane
