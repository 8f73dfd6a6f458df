#pragma once
#include "engine/ui/Button.h"

namespace torvane {

class TabGroup;

// Leads to one page of its group.
class TabButton : public Component {
public:
    void Open();
    void Close();

    void OnStarted() override;

    Ref<SceneObject> tabPage;
    std::vector<Action> onTabOpen;
    std::vector<Action> onTabClose;
    MEMBERS(tabPage, onTabOpen, onTabClose)

private:
    friend class TabGroup;
    Ref<TabGroup> m_group;
};

// Shows one of several pages at a time. The one that its layout has active is open at first.
class TabGroup : public Component {
public:
    void Open(TabButton& tab);
    TabButton* ActiveTab() const { return m_activeTab.Get(); }

    void OnCreated() override;

    std::vector<Ref<TabButton>> tabButtons;
    MEMBERS(tabButtons)

private:
    Ref<TabButton> m_activeTab;
};

} // namespace torvane
