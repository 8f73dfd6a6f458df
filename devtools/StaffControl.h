#pragma once
#include <functional>
#include <string>
#include <vector>

namespace torvane {

// A control on the developers' page. It is a switch when it can tell whether it is on, and a button otherwise.
struct StaffControl {
    std::string category;
    std::string text;
    // It was pressed.
    std::function<void()> action;
    std::function<bool()> isOn = nullptr;
};
using StaffControls = std::vector<StaffControl>;

} // namespace torvane
