#pragma once
#include "core/config/DebugOptions.h"
#include "devtools/StaffControl.h"
#include "engine/scene/Template.h"
#include "engine/ui/Rectangle.h"

namespace torvane {

// The developers' page: every option of DebugOptions as a control, in categories, and what else staff can try.
class DebugPage : public Component {
public:
    // Above everything else; once at the most.
    static void Open();
    void Close();
    OPERATIONS(Close)

    // Where the controls go.
    Ref<Rectangle> rows;
    MEMBERS(rows)

    void OnCreated() override;
    void OnFrame() override;

private:
    SceneObject& Category(const std::string& name);
    SceneObject& AddRow(const char* layout, const std::string& category, const std::string& text);
    void AddOption(const std::string& name, bool& value);
    void AddSwitch(const std::string& category, const std::string& text, std::function<bool()> isOn,
                   std::function<void(bool)> set);
    template <class T>
    void AddOption(const std::string& name, T& value);
    void AddCheats(DebugOptions& options);
    void AddCircuits(DebugOptions& options);
    void AddWeathers(DebugOptions& options);
    void Add(const StaffControl& control);
    void AddButton(const std::string& category, const std::string& text, std::function<void()> action);

    // Bring the controls up to date with what the game itself has changed.
    std::vector<std::function<void()>> m_refreshes;
};

} // namespace torvane
