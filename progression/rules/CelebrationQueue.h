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

// Lets celebrations come one after the other, the newest first, each when the home is free for it.
class CelebrationQueue {
public:
    struct Moment {
        // Nothing is open there, and nobody else wants the screen.
        bool isHomeFree = false;
        int32_t level = 0;
        // What a level has brought still waits for the player.
        bool hasLevelReward = false;
    };

    // One of each kind waits: a newer one takes the place of the one before.
    void Add(Celebration celebration);
    // Asked in every frame. What is to be shown from now on, until End.
    std::optional<Celebration> Next(const Moment& moment);
    void End() { m_isShowing = false; }
    bool IsShowing() const { return m_isShowing; }

private:
    bool IsDue(const Celebration& celebration, const Moment& moment) const;

    std::vector<Celebration> m_waiting;
    // Experience and cups are often counted in the same frame: both are heard before one is chosen.
    bool m_isHeard = true;
    bool m_isShowing = false;
    int32_t m_celebratedLevel = 0;
};

} // namespace torvane
