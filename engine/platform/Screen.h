#pragma once
#include "engine/base/Rect.h"

namespace torvane {

// The surface that the game is shown on, in pixels from its lower left corner. Without a window it only has a size.
class Screen {
public:
    Vector2 Size() const { return m_size; }
    void Resize(Vector2 size) { m_size = size; }
    bool IsLandscape() const { return m_size.x > m_size.y; }
    // Until each of those who hold it has let go, a window gives the game no more than an upright part of itself.
    void HoldUpright() { ++m_uprightHolds; }
    void LetGo() { --m_uprightHolds; }
    bool IsHeldUpright() const { return m_uprightHolds > 0; }

    // The part that no notch or rounded corner covers.
    Rect SafeArea() const { return {m_margins.x, m_margins.y, m_size.x - 2 * m_margins.x, m_size.y - 2 * m_margins.y}; }
    // What is cut off at each side, and at the top and at the bottom.
    void SetSafeMargins(Vector2 margins) { m_margins = margins; }

private:
    Vector2 m_size{1126, 2436};
    Vector2 m_margins;
    int m_uprightHolds = 0;
};

} // namespace torvane
