/*
 * Keeps the alerts in a queue whose front is the one to answer. Show hands out a task that Press
 * completes.
 */
#include "engine/device/Alerts.h"

#include <algorithm>
#include <stdexcept>

namespace torvane {

Task<int> Alerts::Show(Alert alert) {
    m_waiting.push_back({std::move(alert), {}});
    return m_waiting.back().answer.GetTask();
}

void Alerts::Press(int button) {
    if (m_waiting.empty()) throw std::logic_error("Nothing is asked");
    // Taken out before it is set, so that whatever the answer sets off already finds the next
    // alert in front.
    const Answer<int> answer = m_waiting.front().answer;
    m_waiting.erase(m_waiting.begin());
    answer.Set(button);
}

void Alerts::Press(const std::string& button) {
    const std::vector<std::string>& buttons = m_waiting.at(0).alert.buttons;
    const auto found = std::ranges::find(buttons, button);
    if (found == buttons.end()) throw std::invalid_argument("The alert has no button " + button);
    Press(static_cast<int>(found - buttons.begin()));
}

} // namespace torvane
