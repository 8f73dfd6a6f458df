#pragma once
#include "engine/platform/Settings.h"
#include "engine/scene/World.h"
#include "player/record/UserService.h"

#include <cstdint>
#include <optional>
#include <vector>

namespace torvane {

// Cars that a purchase or a present has promised to the player, each with liveries to come in. This device remembers
// them until they are his, and which of the teams that play on it they are for.
class CarUnlockOverrides {
public:
    // Kept with the player's next save, which tells what he has given for it.
    void AddCarUnlockOverride(int32_t carId, const std::vector<int32_t>& liveryIds);
    void RemoveCarUnlockOverride(int32_t carId);
    bool HasCarUnlockOverride(int32_t carId) const;
    std::optional<int32_t> TryGetDefaultLiveryForCarUnlockOverride(int32_t carId) const;

private:
    using Ids = std::vector<int32_t>;
    using Owners = std::vector<std::string>;

    // Of that promise. An earlier version has noted none: then it holds for anybody.
    Owners OwnersOf(int32_t carId) const;
    void SetOwners(int32_t carId, const Owners& owners);
    Ids Read(const char* key) const;
    void Write(const char* key, const Ids& ids);

    Settings& m_settings = System<Settings>();
    UserService& m_player = System<UserService>();
};

} // namespace torvane
