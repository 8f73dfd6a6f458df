#pragma once

namespace torvane {

// How far the player is in the tutorial, from 0 to 83. Nearly everything asks; the player's record answers once it is
// there.
class TutorialProgress {
public:
    // Ends the main tutorial, and counts while there is no record.
    static constexpr int kDone = 62;

    int State() const { return m_state; }
    void SetState(int state) { m_state = state; }
    bool IsMainTutorialDone() const { return m_state >= kDone; }

private:
    int m_state = kDone;
};

} // namespace torvane
