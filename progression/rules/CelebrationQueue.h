#pragma once
#include <cstdint>
#include <optional>
#include <string>
#include <vector>

namespace torvane {

struct Celebration {
    enum class Kind { LevelUp, DivisionUp };

    Kind kind = Kind::LevelUp;
    // The milestone of the new division.
    std::string division;
};

// What the player is still to celebrate, the newest first.
class CelebrationQueue {
public:
    struct Moment {
        int32_t level = 0;
        // What a level has brought still waits for the player.
        bool hasLevelReward = false;
    };

    // One of each kind waits: a newer one takes the place of the one before.
    void Add(Celebration celebration);
    bool HasNext(const Moment& moment) const;
    // Takes it out.
    std::optional<Celebration> Next(const Moment& moment);

private:
    bool IsDue(const Celebration& celebration, const Moment& moment) const;

    std::vector<Celebration> m_waiting;
    int32_t m_celebratedLevel = 0;
};

} // namespace torvane
