#pragma once

namespace torvane {

// The stage belongs to whoever holds this: celebrations, packs, a bought car, a new building. Meanwhile the popup
// queue, flying money, gauges, billboards, idle films and the next show wait, and no building opens. A show keeps it as
// a member, so that it ends with the show, also with one that a restart cuts short.
class StageHold {
public:
    StageHold();
    ~StageHold();
    StageHold(const StageHold&) = delete;
    StageHold& operator=(const StageHold&) = delete;

    static bool IsHeld();

private:
    struct Count {
        int holders = 0;
    };
};

} // namespace torvane
