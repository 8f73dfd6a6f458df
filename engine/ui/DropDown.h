#pragma once
#include "engine/scene/Signal.h"
#include "engine/scene/Template.h"
#include "engine/ui/Button.h"
#include "engine/ui/PointerHandler.h"
#include "engine/ui/Rectangle.h"

#include <string>
#include <vector>

namespace torvane {

// One choice out of several: shows the chosen one, and the others while it is open. `changed` tells of every change but
// those that SetSilently makes.
class DropDown : public Component, public PointerHandler {
public:
    std::vector<std::string> options;
    int value = 0;
    // The object whose label shows the choice, the one that is shown while it is open, and the one for the rows.
    Ref<SceneObject> caption;
    Ref<SceneObject> list;
    Ref<SceneObject> rows;
    // Closes the list: what lies around it while it is open.
    Ref<Button> outside;
    // A button with a label.
    std::shared_ptr<const Template> row;
    MEMBERS(options, value, caption, list, rows, outside, row)
    OPERATIONS(Open, Close, Set)

    Signal<int> changed;

    void SetOptions(std::vector<std::string> newOptions);
    void Set(int newValue);
    void SetSilently(int newValue);
    void Open();
    void Close();

    void OnCreated() override;
    void OnEnabled() override;
    bool OnPointerClick(const PointerEvent& event) override;

private:
    void ShowChoice();
};

} // namespace torvane
