#pragma once
#include "engine/scene/System.h"
#include "engine/scene/Task.h"

#include <string>
#include <vector>

namespace torvane {

// A question that stands above everything the game shows, and works when nothing else does.
struct Alert {
    std::string title;
    std::string message;
    std::vector<std::string> buttons;
};

// Shows alerts, one after the other. Somebody has to draw and answer them: the program does, and tests do.
class Alerts {
public:
    // The index of the button that was pressed.
    Task<int> Show(Alert alert);

    // The one to be shown now; none when nothing is asked.
    const Alert* Current() const { return m_waiting.empty() ? nullptr : &m_waiting.front().alert; }
    // Answers it by the button's place or by its text.
    void Press(int button);
    void Press(const std::string& button);

private:
    struct Waiting {
        Alert alert;
        Answer<int> answer;
    };
    std::vector<Waiting> m_waiting;
};

} // namespace torvane
