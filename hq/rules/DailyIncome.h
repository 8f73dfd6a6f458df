#pragma once
#include "player/record/UserService.h"

namespace torvane {

// What merchandise brings every day, raised by all marketing cards at work. Each date pays once, all of it in one step.
class DailyIncome : public WorldSystem {
public:
    // What one merchandising card has of it.
    struct Share {
        int32_t slot = 0;
        int32_t amount = 0;
    };
    // What a date brings. Whoever has been shown it gets it, though cards leave their places meanwhile.
    struct Day {
        DateTime date;
        int32_t amount = 0;
        // They add up to the amount.
        std::vector<Share> shares;
    };

    // None while nothing waits to be collected.
    std::optional<Day> Waiting() const;
    // False, and nothing, when that date has paid before. `playAnimation`: the cash flies to the top bar.
    bool Collect(const Day& day, bool playAnimation = true);

    void EndFrame() override;

private:
    int32_t Compute() const;
    std::vector<Share> ShareOut(int32_t amount) const;

    UserService& m_player = System<UserService>();
    double m_nextCheck = 0;
    // The record for which it is known that an income waits.
    int m_announcedRecord = -1;
};

} // namespace torvane
